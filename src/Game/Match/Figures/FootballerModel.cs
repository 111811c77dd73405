using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// The one model from which every footballer is made: his meshes, his clips and what field players and goalkeepers do
/// with them. It is read once, when the first player appears or before.
/// </summary>
static class FootballerModel
{
    static readonly Lazy<ClipFile> clips = new(() =>
        new(Path("footballer.glb"), Path("footballer.json"), Sheet.UnitsPerMetre, anchorName: "ball")
    );
    static readonly Lazy<ModelFile> file = new(() => new(Path("footballer.glb")));
    static readonly Lazy<Machine> outfield = new(() =>
        Footballer.Build(clips.Value, static () => new AnimatorDispatcher())
    );
    static readonly Lazy<Machine> keeper = new(() =>
        Goalkeeper.Build(clips.Value, static () => new AnimatorDispatcher())
    );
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
            _ = file.Value;
        });

    /// <summary>Kit, skin and hair in one mesh. The green of a vertex says which sheet it is painted from: none the kit, full the skin.</summary>
    public static Mesh Body(string hair, bool isKeeper, bool captain, bool far)
    {
        string keeper = isKeeper ? "_keeper" : "";
        string distant = far ? "_far" : "";
        List<string> parts = ["kit" + keeper + distant, "skin" + keeper + distant];
        if (hair != "none")
        {
            parts.Add(far ? "hair_short_far" : "hair_" + hair);
        }
        if (captain && !far)
        {
            parts.Add("armband");
        }
        string name = string.Join('+', parts);
        lock (bodies)
        {
            return bodies.TryGetValue(name, out var known)
                ? known
                : bodies[name] = file.Value.Join(
                    parts,
                    static (part, c) =>
                        c with
                        {
                            G = (byte)(
                                part.StartsWith("kit", StringComparison.Ordinal) ? 0
                                : part == "armband" ? 128
                                : 255
                            ),
                        }
                );
        }
    }
}
