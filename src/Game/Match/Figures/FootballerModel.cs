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
    const string CloseUpMeshSuffix = "_close";
    const string NoHair = "none";

    static readonly Lazy<ClipFile> clips = new(() =>
        new(
            ModelPath("footballer.glb"),
            ModelPath("footballer.json"),
            PitchDimensions.UnitsPerMetre,
            propTrackName: "ball"
        )
    );
    static readonly Lazy<ModelFile> bodyFile = new(() => new(ModelPath("footballer_body.glb")));
    static readonly Lazy<AnimationStateMachine> fieldPlayerStateMachine = new(() =>
        FootballerStateMachine.Build(clips.Value, static () => new AnimatorDispatcher())
    );
    static readonly Lazy<AnimationStateMachine> keeperStateMachine = new(() =>
        GoalkeeperStateMachine.Build(clips.Value, static () => new AnimatorDispatcher())
    );
    static readonly Lazy<(Mesh Face, Mesh Body)> fieldPlayerSkin = new(() => SplitFaceFromBody("skin"));
    static readonly Lazy<(Mesh Face, Mesh Body)> keeperSkin = new(() => SplitFaceFromBody("skin_keeper"));
    static readonly Dictionary<string, Mesh> joinedMeshes = [];

    public static ClipFile Clips => clips.Value;
    public static AnimationStateMachine FieldPlayerStateMachine => fieldPlayerStateMachine.Value;
    public static AnimationStateMachine KeeperStateMachine => keeperStateMachine.Value;

    static string ModelPath(string name) => System.IO.Path.Combine(Device.ContentFolder, "models", name);

    internal static void Prepare() =>
        Assets.AddPreparation(static () =>
        {
            _ = FieldPlayerStateMachine;
            _ = KeeperStateMachine;
            _ = fieldPlayerSkin.Value;
            _ = keeperSkin.Value;
            foreach (string name in bodyFile.Value.MeshNames)
            {
                if (name.EndsWith(CloseUpMeshSuffix, StringComparison.Ordinal) && !IsSkin(name))
                {
                    GetJoinedMesh(name);
                }
            }
        });

    /// <summary>Returns kit, skin and hair as one mesh, for the match camera.</summary>
    public static Mesh GetBodyMesh(string hair, bool isKeeper, bool captain, bool isFar) =>
        GetJoinedMesh([.. GetPartNames(hair, isKeeper, captain).Select(part => isFar ? part + "_far" : part)]);

    /// <summary>
    /// Returns the detailed model for close views. Its parts are separate meshes, so that all players share them.
    /// </summary>
    public static CloseUpModel GetCloseUpModel(Skin appearance, bool isKeeper, bool captain)
    {
        var parts = GetPartNames(appearance.HairStyle, isKeeper, captain);
        if (appearance.Beard is Beard.Full or Beard.Goatee)
        {
            parts.Add(appearance.Beard == Beard.Full ? "beard_full" : "beard_goatee");
        }
        var (face, body) = (isKeeper ? keeperSkin : fieldPlayerSkin).Value;
        var meshes = parts
            .Where(part => !IsSkin(part))
            .ToLookup(IsClothing, part => GetJoinedMesh(part + CloseUpMeshSuffix));
        return new(Kit: [.. meshes[true]], Skin: [body, .. meshes[false]], face);
    }

    static (Mesh Face, Mesh Body) SplitFaceFromBody(string skin)
    {
        var parts = bodyFile.Value.JoinMeshes([skin + CloseUpMeshSuffix], EncodeTextureInColour).Split(IsOnFace);
        return (Face: parts[true], Body: parts[false]);
    }

    /// <summary>Whether a point of the model, in metres, lies between the chin and just above the eyebrows.</summary>
    static bool IsOnFace(Vector3 position) => position is { X: > -.09f and < .09f, Y: > 1.55f and < 1.75f, Z: > .045f };

    static bool IsSkin(string part) => part.StartsWith("skin", StringComparison.Ordinal);

    static bool IsClothing(string part) => part is "kit" or "kit_keeper" or "armband";

    static List<string> GetPartNames(string hair, bool isKeeper, bool captain)
    {
        List<string> parts = isKeeper ? ["kit_keeper", "skin_keeper"] : ["kit", "skin"];
        if (hair != NoHair)
        {
            parts.Add("hair_" + hair);
        }
        if (captain)
        {
            parts.Add("armband");
        }
        return parts;
    }

    static Mesh GetJoinedMesh(params string[] parts)
    {
        string name = string.Join('+', parts);
        lock (joinedMeshes)
        {
            return joinedMeshes.TryGetValue(name, out var known)
                ? known
                : joinedMeshes[name] = bodyFile.Value.JoinMeshes(parts, EncodeTextureInColour).WithSortedTriangles();
        }
    }

    /// <summary>
    /// Returns a vertex's colour with the number of its texture in the green channel: 0 for the kit, 255 for the skin, 128
    /// for the armband.
    /// </summary>
    static Colour EncodeTextureInColour(string part, Colour shade)
    {
        if (part.StartsWith("kit", StringComparison.Ordinal))
        {
            return shade with { G = 0 };
        }
        return shade with { G = (byte)(part.StartsWith("armband", StringComparison.Ordinal) ? 128 : 255) };
    }
}
