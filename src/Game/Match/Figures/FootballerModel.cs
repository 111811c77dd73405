using Engine.Animation;
using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>
/// The model of all footballers: meshes, animation clips, and the state machines of field players and goalkeepers. It
/// is loaded once, at the latest when the first player appears.
/// </summary>
static class FootballerModel
{
    const string Close = "_close";
    const string Bald = "none";

    static readonly Lazy<ClipFile> clips = new(() =>
        new(Path("footballer.glb"), Path("footballer.json"), Sheet.UnitsPerMetre, anchorName: "ball")
    );
    static readonly Lazy<ModelFile> file = new(() => new(Path("footballer_body.glb")));
    static readonly Lazy<Machine> outfield = new(() =>
        Footballer.Build(clips.Value, static () => new AnimatorDispatcher())
    );
    static readonly Lazy<Machine> keeper = new(() =>
        Goalkeeper.Build(clips.Value, static () => new AnimatorDispatcher())
    );
    static readonly Lazy<(Mesh Face, Mesh Body)> fieldSkin = new(() => SplitOffFace("skin"));
    static readonly Lazy<(Mesh Face, Mesh Body)> keeperSkin = new(() => SplitOffFace("skin_keeper"));
    static readonly Dictionary<string, Mesh> bodies = [];

    public static ClipFile Clips => clips.Value;
    public static Machine Field => outfield.Value;
    public static Machine Keeper => keeper.Value;

    static string Path(string name) => System.IO.Path.Combine(Device.ContentFolder, "models", name);

    internal static void Prepare() =>
        Assets.PreparedBy(static () =>
        {
            _ = Field;
            _ = Keeper;
            _ = fieldSkin.Value;
            _ = keeperSkin.Value;
            foreach (string name in file.Value.Names)
            {
                if (name.EndsWith(Close, StringComparison.Ordinal) && !IsSkin(name))
                {
                    Joined(name);
                }
            }
        });

    /// <summary>Returns kit, skin and hair as one mesh, for the match camera.</summary>
    public static Mesh Body(string hair, bool isKeeper, bool captain, bool far) =>
        Joined([.. PartNames(hair, isKeeper, captain).Select(part => far ? part + "_far" : part)]);

    /// <summary>
    /// Returns the detailed model for close views. Its parts are separate meshes, so that all players share them.
    /// </summary>
    public static CloseModel CloseParts(Skin looks, bool isKeeper, bool captain)
    {
        var parts = PartNames(looks.HairStyle, isKeeper, captain);
        if (looks.Beard is Beard.Full or Beard.Goatee)
        {
            parts.Add(looks.Beard == Beard.Full ? "beard_full" : "beard_goatee");
        }
        var (face, body) = (isKeeper ? keeperSkin : fieldSkin).Value;
        var meshes = parts.Where(part => !IsSkin(part)).ToLookup(IsWorn, part => Joined(part + Close));
        return new(Kit: [.. meshes[true]], Skin: [body, .. meshes[false]], face);
    }

    static (Mesh Face, Mesh Body) SplitOffFace(string skin)
    {
        var parts = file.Value.Join([skin + Close], MarkSheet).Split(IsOnFace);
        return (Face: parts[true], Body: parts[false]);
    }

    /// <summary>Whether a point of the model, in metres, lies between the chin and just above the eyebrows.</summary>
    static bool IsOnFace(Vector3 place) => place is { X: > -.09f and < .09f, Y: > 1.55f and < 1.75f, Z: > .045f };

    static bool IsSkin(string part) => part.StartsWith("skin", StringComparison.Ordinal);

    static bool IsWorn(string part) => part is "kit" or "kit_keeper" or "armband";

    static List<string> PartNames(string hair, bool isKeeper, bool captain)
    {
        List<string> parts = isKeeper ? ["kit_keeper", "skin_keeper"] : ["kit", "skin"];
        if (hair != Bald)
        {
            parts.Add("hair_" + hair);
        }
        if (captain)
        {
            parts.Add("armband");
        }
        return parts;
    }

    static Mesh Joined(params string[] parts)
    {
        string name = string.Join('+', parts);
        lock (bodies)
        {
            return bodies.TryGetValue(name, out var known)
                ? known
                : bodies[name] = file.Value.Join(parts, MarkSheet).Sorted();
        }
    }

    /// <summary>
    /// Stores in the green of a vertex's colour what paints it: 0 for the kit, 255 for the skin, 128 for the armband.
    /// </summary>
    static Colour MarkSheet(string part, Colour shade)
    {
        if (part.StartsWith("kit", StringComparison.Ordinal))
        {
            return shade with { G = 0 };
        }
        return shade with { G = (byte)(part.StartsWith("armband", StringComparison.Ordinal) ? 128 : 255) };
    }
}
