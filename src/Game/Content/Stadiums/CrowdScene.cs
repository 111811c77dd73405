using Engine.Drawing;
using Engine.Sound;

namespace Strikora.Content;

/// <summary>The people of a stadium, loaded after it: spectators in tonight's colours, and what they throw, burn and flash.</summary>
static class CrowdScene
{
    const float Front = 62, Side = 116;

    public static IEnumerator<Wait> Build(Scene scene) => Build(GameInfo.Instance.HomeTeamId, GameInfo.Instance.AwayTeamId);

    public static IEnumerator<Wait> Build(int homeTeam, int guestTeam)
    {
        var root = new SceneObject("Spectators");
        var material = new Material("crowd") { Name = "crowd" };
        var people = new SceneObject("Crowd");
        people.Add<AudioSource>(a => (a.Clip, a.Loops, a.Volume) = (Sounds.Crowd, true, .6f));
        var crowd = people.Add<Crowd>(c =>
        {
            (c.Enabled, c.crowdMaterial, c.crowdRoot) = (false, material, root);
            c.smokeParticles = [.. new[] { -1, 1 }.Select(e => Smoke(people.Transform, e))];
            c.konfetyParticles = [.. new[] { -1, 1 }.SelectMany(e => new[] { Confetti(people.Transform, e, behindGoal: false), Confetti(people.Transform, e, behindGoal: true) })];
            c.flashParticles = [.. new[] { -1, 0, 1 }.Select(e => Flashes(people.Transform, e))];
        });
        if (!Graphics.Ready) yield break;

        var picture = new CrowdPicture(Supporters(homeTeam), Supporters(guestTeam), Quality.Current.CrowdCell);
        root.Add<SpectatorsRenderer>(r => r.Material = material);
        root.Add<CrowdMood>(m => m.Picture = picture);
        yield return Wait.For(picture.Painting);
        while (!picture.IsReady)
        {
            picture.Continue();
            yield return Wait.Frame;
        }
        material.MainTexture = picture.Sheet;
        crowd.crowdAnimation = [.. Enumerable.Repeat(picture.Sheet, CrowdPicture.Frames)];
    }

    static CrowdPicture.Side Supporters(int teamId)
    {
        if (Database.Teams?.GetTeamById(teamId) is not { } team) return new(null, new(40, 60, 120), Colour.White, null);
        return new(team.HomeJersey.RefTexture?.Key, team.FlagColor.WithAlpha(1), Second(team), team.RefAlternateFlag?.Key);
    }

    static Colour Second(TeamDefinition team) => team.AlternateColor.WithAlpha(1) == team.FlagColor.WithAlpha(1) ? Colour.White : team.AlternateColor.WithAlpha(1);

    /// <summary>end -1 lies at the lower x, where the home supporters sit.</summary>
    static Particles Smoke(Transform parent, int end)
    {
        var at = Place(parent, "Smoke", new(end * 86, 10, Front + 10));
        at.Object.Add<ParticleSystem>(p =>
        {
            (p.Duration, p.Loops, p.Rate, p.MaxParticles) = (5, true, 7, 60);
            (p.StartLifetime, p.StartSpeed, p.StartSize, p.Spread) = ((4, 6), (2.5f, 4.5f), (5, 8), 20);
            (p.StartRotation, p.Spin, p.SizeOverLifetime, p.Drag) = ((0, 360), (-14, 14), (.6f, 2.4f), .25f);
            (p.Area, p.Wind, p.Texture) = (new(16, 1, 4), new(.5f, 0, -.5f), SoftTextures.Puff);
        });
        return Add(at, CrowdParticleType.Smoke, end);
    }

    /// <summary>Never on the near side: it would fall right before the cameras.</summary>
    static Particles Confetti(Transform parent, int end, bool behindGoal)
    {
        var at = Place(parent, "Confetti", behindGoal ? new(end * (Side - 4), 15, 0) : new(end * 62, 17, Front - 3));
        at.LocalRotation = behindGoal ? Maths.Turn(0, 0, end * 24) : Maths.Turn(-24, 0, 0);
        at.Object.Add<ParticleSystem>(p =>
        {
            (p.Duration, p.Burst, p.MaxParticles) = (.1f, 170, 200);
            (p.StartLifetime, p.StartSpeed, p.StartSize, p.Spread) = ((4, 7), (6, 20), (.28f, .5f), 38);
            (p.StartRotation, p.Spin, p.GravityModifier, p.Drag) = ((0, 360), (-260, 260), .45f, 1.5f);
            (p.Flutter, p.Tumbles, p.Area, p.ColourOverLifetime) = (1.5f, true, new(16, 1, 3), Gradient.FadesOut);
        });
        return Add(at, CrowdParticleType.Konfety, end);
    }

    /// <summary>Cameras in the stands: 0 is the long side, the others are the ends.</summary>
    static Particles Flashes(Transform parent, int end)
    {
        var at = Place(parent, "Flashes", end == 0 ? new(0, 14, Front + 16) : new(end * (Side + 12), 13, 0));
        at.Object.Add<ParticleSystem>(p =>
        {
            (p.Duration, p.Rate, p.MaxParticles) = (1.6f, end == 0 ? 16 : 8, 40);
            (p.StartLifetime, p.StartSpeed, p.StartSize) = ((.08f, .16f), 0, (2.6f, 5));
            (p.Area, p.Shines, p.Texture) = (end == 0 ? new(170, 14, 26) : new(20, 12, 76), true, SoftTextures.Star);
        });
        return Add(at, CrowdParticleType.Flash, end);
    }

    static Transform Place(Transform parent, string name, Vector3 at)
    {
        var place = new SceneObject(name, parent).Transform;
        place.LocalPosition = at;
        return place;
    }

    static Particles Add(Transform at, CrowdParticleType type, int end) => at.Object.Add<Particles>(p => (p.type, p.leftSide) = (type, end <= 0));
}
