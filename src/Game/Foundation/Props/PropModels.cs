using Engine.Drawing;

namespace Strikora.Foundation;

/// <summary>The models of props by name: balls, trophies and training equipment.</summary>
public static class PropModels
{
    public const string Dummy = "dummy";
    public const string KnockedOverDummy = "dummy_hit";

    /// <summary>Height in units of a dummy's origin above the grass.</summary>
    public const float DummyOriginHeight = 2.75f;

    /// <summary>
    /// Surfaces with this number or a higher one are transparent. Each vertex holds the number of its surface: 0 paint, 1
    /// metal, 2 glass, 3 cut stone.
    /// </summary>
    const int FirstTransparentSurface = 2;

    sealed record ModelFacts(float[] Low, float[] High, bool Clear);

    static readonly Lazy<(ModelFile File, Dictionary<string, ModelFacts> Facts)> all = new(() =>
    {
        string folder = Path.Combine(Device.ContentFolder, "models");
        return (
            new(Path.Combine(folder, "props.glb")),
            Data.ReadFile<Dictionary<string, ModelFacts>>(Path.Combine(folder, "props.json"))!
        );
    });
    static readonly Dictionary<string, Mesh> meshes = [];

    internal static void Prepare() =>
        Assets.AddPreparation(static () =>
        {
            foreach (
                string ball in (ReadOnlySpan<string>)["ball_match", "ball_match_light", "ball_snow", "ball_snow_light"]
            )
            {
                Mesh(ball);
            }
            PropRenderer.PrepareReflections();
        });

    public static IEnumerable<string> Names => all.Value.Facts.Keys;

    public static bool Has(string name) => all.Value.Facts.ContainsKey(name);

    /// <summary>Whether part of the model is transparent.</summary>
    public static bool IsTransparent(string name) => all.Value.Facts[name].Clear;

    /// <summary>Whether part of the model is glass or a cut stone, which refract light.</summary>
    public static bool RefractsLight(string name) =>
        Array.Exists(Mesh(name).Uv!, surface => surface.X >= FirstTransparentSurface);

    public static (Vector3 Low, Vector3 High) Size(string name) =>
        (new(all.Value.Facts[name].Low), new(all.Value.Facts[name].High));

    /// <summary>Returns the mesh of a model. All renderers share it.</summary>
    public static Mesh Mesh(string name)
    {
        lock (meshes)
        {
            return meshes.TryGetValue(name, out var known) ? known : meshes[name] = all.Value.File[name];
        }
    }
}
