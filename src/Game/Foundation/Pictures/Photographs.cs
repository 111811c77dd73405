using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation;

/// <summary>
/// Pictures of the game's own world for the menus: the stadium, and the players and cups on the cards. tools/Stage takes
/// them; to be taken anew when what they show has changed.
/// </summary>
static class Photographs
{
    public const int PlaceWidth = 1920;
    public const int PlaceHeight = 1080;
    public const int CardWidth = 900;
    public const int CardHeight = 1100;

    public const string Grass = "Grass";
    public const string Stand = "Stand";
    public const string Fans = "Fans";
    public const string Winners = "Winners";

    // Only a picture with transparency needs the larger format.
    const string OpaqueEnding = ".jpg";
    const string TransparentEnding = ".png";

    /// <summary>Still sharp enough when the window is enlarged afterwards.</summary>
    const float LeastScale = 2 / 3f;

    /// <summary>Each takes three times its size while it is read.</summary>
    const int MostAtOnce = 3;

    static readonly TaskFactory readers = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, MostAtOnce).ConcurrentScheduler
    );
    static readonly Dictionary<string, Task<Texture>> all = [];

    /// <summary>Each card has a second picture for when it is locked.</summary>
    public static string NameOf(CardFigure figure, bool locked) => figure + (locked ? "_locked" : "");

    /// <summary>Read in the background when somebody first asks; it then stays until it is released.</summary>
    public static Task<Texture> Get(string name)
    {
        lock (all)
        {
            return all.TryGetValue(name, out var known) ? known : all[name] = BeginReading(name);
        }
    }

    /// <summary>None until it has been read. A screen that isn't in the picture yet waits for it.</summary>
    public static Texture? Ready(string name, Brush brush)
    {
        var read = Get(name);
        if (!read.IsCompleted)
        {
            brush.NoteMissing();
        }
        return read.IsCompletedSuccessfully ? read.Result : null;
    }

    /// <summary>Makes room for a match or level. The grass stays: the menu opens on it.</summary>
    public static void Release()
    {
        lock (all)
        {
            foreach (var (name, read) in all)
            {
                if (name != Grass && read.IsCompletedSuccessfully)
                {
                    read.Result.Dispose();
                    all.Remove(name);
                }
            }
        }
    }

    public static bool Exists(string name) =>
        File.Exists(PathOf(name) + OpaqueEnding) || File.Exists(PathOf(name) + TransparentEnding);

    static string PathOf(string name) =>
        Path.Combine(Device.ContentFolder, "pictures", "photographs", name.ToLowerInvariant());

    // A method of its own, or every call of Get would allocate the closure.
    static Task<Texture> BeginReading(string name)
    {
        var read = readers.StartNew(() => Read(name));
        if (BackgroundWork.EndsAtOnce)
        {
            ((IAsyncResult)read).AsyncWaitHandle.WaitOne(); // unlike Wait, it doesn't throw
        }
        return read;
    }

    static Texture Read(string name)
    {
        string file = PathOf(name);
        // Places fill the screen. Players and cups, which have no ground, also stand on small cards and maps.
        return File.Exists(file + OpaqueEnding)
            ? Texture.Load(file + OpaqueEnding, Scale).GetReady()
            : Texture.Load(file + TransparentEnding, Scale, mipmaps: true).GetReady();
    }

    /// <summary>They are taken for a screen of full size. A weak machine holds no more of them than its window shows.</summary>
    static float Scale => Quality.Current.IsRich ? 1 : Math.Clamp(Device.ScreenSize.Y / PlaceHeight, LeastScale, 1);

    public static string EndingFor(Texture picture)
    {
        for (int i = 3; i < picture.Pixels.Length; i += 4)
        {
            if (picture.Pixels[i] != 255)
            {
                return TransparentEnding;
            }
        }
        return OpaqueEnding;
    }
}
