using Raylib_cs;

namespace Engine.Sound;

/// <summary>
/// Plays either all looping sounds or all others. The sound device plays two buffers in turn, which are filled here.
/// </summary>
sealed class SoundStream : IDisposable
{
    const int ChannelCount = 2;
    const int BitsPerSample = 32;

    readonly AudioStream stream;
    readonly float[] samples;
    readonly bool playsLoops;

    public SoundStream(int frames, bool loops)
    {
        this.playsLoops = loops;
        samples = new float[frames * ChannelCount];
        Raylib.SetAudioStreamBufferSizeDefault(frames);
        stream = Raylib.LoadAudioStream(Mixer.SampleRate, BitsPerSample, ChannelCount);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Fills the next buffer. Returns false if the device has finished none since the last call.</summary>
    public unsafe bool Refill()
    {
        if (!Raylib.IsAudioStreamProcessed(stream))
        {
            return false;
        }
        Mixer.Mix(samples, playsLoops);
        fixed (float* first = samples)
        {
            Raylib.UpdateAudioStream(stream, first, samples.Length / ChannelCount);
        }
        return true;
    }

    public void Dispose() => Raylib.UnloadAudioStream(stream);
}
