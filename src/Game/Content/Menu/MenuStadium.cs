using Engine.Drawing;

namespace Strikora.Content;

/// <summary>
/// The game's own stadium behind the menu. It is built once, photographed from two places and taken down again; the
/// pictures stay for every later visit.
/// </summary>
sealed class MenuStadium : Component
{
    const int Width = 2560, Height = 1440, HomeTeam = 17, AwayTeam = 65;

    static readonly (Vector3 From, Vector3 To, float View)[] places =
    [
        (new(-34, 4.6f, -26), new(14, 12, 52), 50),          // from the grass up to the stand, at an angle
        (new(0, 5.4f, -38), new(0, 9.5f, 60), 50),           // the centre circle, and the long stand behind it
    ];

    static readonly RenderTexture?[] pictures = new RenderTexture?[places.Length];

    SceneObject[] stadium = [];
    Camera[] cameras = [];

    /// <summary>None as long as they haven't been taken.</summary>
    public static Texture? FromTheGrass => pictures[0];
    public static Texture? Stand => pictures[1];

    /// <summary>A part of the menu scene's building.</summary>
    public static IEnumerable<Wait> Build(Scene scene)
    {
        if (!Graphics.Ready || pictures[0] != null) yield break;
        int before = scene.Objects.Count;
        var root = new SceneObject("Stadium").Add<Stadium>();
        var scenery = StadiumScenery.AddTo(root, 1);
        foreach (var wait in scenery.Load()) yield return wait;
        var crowd = CrowdScene.Build(HomeTeam, AwayTeam);
        while (crowd.MoveNext()) yield return crowd.Current;
        foreach (int end in (int[])[-1, 1])
        {
            var goal = new SceneObject("Goal");
            goal.Transform.Position = new(end * Sheet.HalfLength, 0, 0);
            goal.Add<GoalRenderer>(g => g.End = end);
        }
        SceneObject[] all = [.. scene.Objects.Skip(before).Where(o => o.Transform.Parent == null)];
        new SceneObject("Photographer").Add<MenuStadium>(m => m.stadium = all);
    }

    protected override void OnWake() => cameras = [.. places.Select((place, i) =>
    {
        var eye = new SceneObject("Eye", Transform);
        eye.Transform.Place(place.From, Maths.Look(place.To - place.From));
        return eye.Add<Camera>(c => (c.FieldOfView, c.TargetTexture) = (place.View, pictures[i] = new(Width, Height) { Mipmaps = true }));
    })];

    protected override void OnUpdate()
    {
        if (!WorldPainter.ShowsAll || cameras.Any(c => c.TargetTexture!.Version == 0)) return;
        foreach (var part in stadium) part.Destroy();
        Object.Destroy();
    }
}
