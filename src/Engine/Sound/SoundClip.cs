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
    const int SampleRateOffset = 12; // in bytes, in the identification header
    const int SampleCountOffset = 6; // in bytes, in the header of a page

    Task<short[]>? decoding;

    public string Name { get; } = name;

    /// <summary>Factor by which the recording's volume is multiplied.</summary>
    public float Gain { get; init; } = 1;
    string File => Path.Combine(Device.ContentFolder, "sounds", Name + ".ogg");
    public int Channels { get; private set; } = 1;

    /// <summary>Length in seconds, known without decoding the file.</summary>
    public float LengthSeconds => field > 0 ? field : field = ReadLength(File);

    /// <summary>The decoded samples, or null until they are ready. Read by the mixer's thread.</summary>
    internal short[]? Samples => decoding is { IsCompletedSuccessfully: true } done ? done.Result : null;
    internal bool HasFailed => decoding is { IsFaulted: true };

    /// <summary>Begins to decode the file, unless this has already been done.</summary>
    public void Prepare() => decoding ??= Task.Run(Decode);

    /// <summary>Frees the samples until the clip is played again. The clip must not be playing.</summary>
    public void Release() => decoding = null;

    unsafe short[] Decode()
    {
        var wave = Raylib.LoadWaveFromMemory(".ogg", Disk.Read(File) ?? []);
        try
        {
            if (wave.Data == null)
            {
                Log.Warning($"The sound {Name} can't be read.");
                throw new InvalidDataException(File);
            }
            Channels = (int)Math.Min(wave.Channels, 2);
            if (wave.SampleRate != Mixer.SampleRate || wave.Channels != Channels)
            {
                Raylib.WaveFormat(ref wave, Mixer.SampleRate, 16, Channels);
            }
            return new Span<short>(wave.Data, (int)wave.SampleCount * Channels).ToArray();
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
    static float ReadLength(string file)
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
