using System.Buffers.Binary;
using Raylib_cs;

namespace Engine.Sound;

/// <summary>
/// One of the game's recorded sounds, an Ogg Vorbis file. The file is decoded on a background thread before the sound
/// is first played.
/// </summary>
public sealed class SoundClip(string name)
{
    const int MaxPageLength = 65307; // greatest number of bytes in a page of an Ogg file
    const int SampleRateOffset = 12; // position of the sample rate in the identification header, in bytes
    const int SampleCountOffset = 6; // position of the number of samples in a page's header, in bytes

    Task<short[]>? decodingTask;

    public string Name { get; } = name;

    /// <summary>Factor by which the recording's volume is multiplied.</summary>
    public float Gain { get; init; } = 1;
    string FilePath => Path.Combine(Device.ContentFolder, "sounds", Name + ".ogg");
    public int ChannelCount { get; private set; } = 1;

    /// <summary>Length in seconds, known without decoding the file.</summary>
    public float LengthSeconds => field > 0 ? field : field = ReadLengthSeconds(FilePath);

    /// <summary>The decoded samples, or null until they are ready. Read by the mixer's thread.</summary>
    internal short[]? Samples => decodingTask is { IsCompletedSuccessfully: true } done ? done.Result : null;
    internal bool HasFailed => decodingTask is { IsFaulted: true };

    /// <summary>Begins to decode the file, unless this has already been done.</summary>
    public void Prepare() => decodingTask ??= Task.Run(Decode);

    /// <summary>Frees the samples until the clip is played again. The clip must not be playing.</summary>
    public void Release() => decodingTask = null;

    unsafe short[] Decode()
    {
        var wave = Raylib.LoadWaveFromMemory(".ogg", Disk.Read(FilePath) ?? []);
        try
        {
            if (wave.Data == null)
            {
                Log.Warning($"The sound {Name} can't be read.");
                throw new InvalidDataException(FilePath);
            }
            ChannelCount = (int)Math.Min(wave.Channels, 2);
            if (wave.SampleRate != Mixer.SampleRate || wave.Channels != ChannelCount)
            {
                Raylib.WaveFormat(ref wave, Mixer.SampleRate, 16, ChannelCount);
            }
            return new Span<short>(wave.Data, (int)wave.SampleCount * ChannelCount).ToArray();
        }
        finally
        {
            Raylib.UnloadWave(wave);
        }
    }

    /// <summary>
    /// Reads the length in seconds from the file. Its first page contains the sample rate, its last page the number of
    /// samples.
    /// </summary>
    static float ReadLengthSeconds(string file)
    {
        if (!System.IO.File.Exists(file))
        {
            return 0;
        }
        using var stream = System.IO.File.OpenRead(file);
        var page = new byte[Math.Min(MaxPageLength, stream.Length)];
        stream.ReadExactly(page);
        int head = page.AsSpan().IndexOf("\x01vorbis"u8);
        if (head < 0)
        {
            return 0;
        }
        int rate = BinaryPrimitives.ReadInt32LittleEndian(page.AsSpan(head + SampleRateOffset));
        stream.Position = stream.Length - page.Length;
        stream.ReadExactly(page);
        int last = page.AsSpan().LastIndexOf("OggS"u8);
        return BinaryPrimitives.ReadInt64LittleEndian(page.AsSpan(last + SampleCountOffset)) / (float)rate;
    }
}
