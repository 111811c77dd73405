using Engine.Drawing;
using Engine.Sound;

namespace Strikora.Content;

/// <summary>
/// The crowd of a stadium, loaded after it: spectators in the teams' colours, with confetti, smoke and camera flashes.
/// </summary>
static class CrowdScene
{
    const float FrontRowZ = 62;
    const float FrontRowX = 116;

    public static IEnumerator<Wait> Build(Scene scene) =>
        Build(GameInfo.Instance.HomeTeamId, GameInfo.Instance.AwayTeamId);

    public static IEnumerator<Wait> Build(int homeTeam, int guestTeam)
    {
        var root = new SceneObject("Spectators");
        var material = new Material("crowd") { Name = "crowd" };
        var people = new SceneObject("Crowd");
        people.Add(
            new AudioSource
            {
                Clip = Sounds.Crowd,
                Loops = true,
                Volume = .8f,
            }
        );
        var cheering = new SceneObject("Cheering", people.Transform).Add(
            new AudioSource
            {
                Clip = Sounds.Cheering,
                Loops = true,
                Volume = 0,
            }
        );
        var stands = people.Transform;
        var crowd = people.Add(
            new Crowd
            {
                Enabled = false,
                crowdMaterial = material,
                crowdRoot = root,
                smokeParticles = [Smoke(stands, end: -1), Smoke(stands, end: 1)],
                konfetyParticles =
                [
                    Confetti(stands, end: -1, behindGoal: false),
                    Confetti(stands, end: -1, behindGoal: true),
                    Confetti(stands, end: 1, behindGoal: false),
                    Confetti(stands, end: 1, behindGoal: true),
                ],
                goalConfetti = AddGoalConfetti(stands),
                flashParticles = [AddFlashes(stands, end: -1), AddFlashes(stands, end: 0), AddFlashes(stands, end: 1)],
            }
        );
        root.Add(new SpectatorsRenderer { Material = material });
        var mood = root.Add(new CrowdMood { Crowd = crowd, CheeringSound = cheering });
        if (!Graphics.IsReady)
        {
            yield break;
        }

        var picture = new CrowdSprites(
            CreateSupporterOutfit(homeTeam),
            CreateSupporterOutfit(guestTeam),
            GraphicsQuality.Current.SpectatorPictureHeight
        );
        mood.Picture = picture;
        yield return Wait.For(picture.PaintingTask);
        while (!picture.IsReady)
        {
            picture.RenderNextRow();
            yield return Wait.NextFrame;
        }
        material.MainTexture = picture.SpriteSheet;
        crowd.crowdAnimation = [.. Enumerable.Repeat(picture.SpriteSheet, CrowdSprites.FrameCount)];
    }

    static CrowdSprites.SupporterOutfit CreateSupporterOutfit(int teamId)
    {
        if (Database.Teams.GetTeamById(teamId) is not { } team)
        {
            return new(null, new(40, 60, 120), Colour.White, null);
        }
        return new(
            team.HomeJersey.RefTexture?.Key,
            team.FlagColor.WithAlpha(1),
            SecondColour(team),
            team.RefAlternateFlag?.Key
        );
    }

    static Colour SecondColour(TeamDefinition team) =>
        team.AlternateColor.WithAlpha(1) == team.FlagColor.WithAlpha(1)
            ? Colour.White
            : team.AlternateColor.WithAlpha(1);

    /// <summary>Adds smoke at one end of the stadium. End -1 is at negative x, where the home supporters sit.</summary>
    static Particles Smoke(Transform parent, int end)
    {
        var at = AddPoint(parent, "Smoke", new(end * 86, 10, FrontRowZ + 10));
        at.Object.Add(
            new ParticleSystem
            {
                Duration = 5,
                Loops = true,
                ParticlesPerSecond = 7,
                MaxParticles = 60,
                LifetimeSeconds = (4, 6),
                StartSpeed = (2.5f, 4.5f),
                StartSize = (5, 8),
                SpreadDegrees = 20,
                StartRotation = (0, 360),
                RotationSpeed = (-14, 14),
                SizeOverLifetime = (.6f, 2.4f),
                Drag = .25f,
                EmissionBoxSize = new(16, 1, 4),
                WindAcceleration = new(.5f, 0, -.5f),
                Texture = ParticleTextures.Puff,
            }
        );
        return Add(at, CrowdParticleType.Smoke, end);
    }

    /// <summary>
    /// Adds confetti behind a goal or on the far side. Pieces close to the camera aren't drawn, because they would hide the
    /// match.
    /// </summary>
    static Particles Confetti(Transform parent, int end, bool behindGoal)
    {
        var at = AddPoint(
            parent,
            "Confetti",
            behindGoal ? new(end * (FrontRowX - 4), 15, 0) : new(end * 62, 17, FrontRowZ - 3)
        );
        at.LocalRotation = behindGoal ? Maths.Rotation(0, 0, end * 24) : Maths.Rotation(-24, 0, 0);
        at.Object.Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = 170,
                MaxParticles = 200,
                LifetimeSeconds = (4, 7),
                StartSpeed = (6, 20),
                StartSize = (.28f, .5f),
                SpreadDegrees = 38,
                StartRotation = (0, 360),
                RotationSpeed = (-260, 260),
                GravityFactor = .45f,
                Drag = 1.5f,
                SwaySpeed = 1.5f,
                Tumbles = true,
                EmissionBoxSize = new(16, 1, 3),
                ColourOverLifetime = Gradient.FadeOut,
                MinCameraDistance = 25,
            }
        );
        return Add(at, CrowdParticleType.Konfety, end);
    }

    static ParticleSystem AddGoalConfetti(Transform parent) =>
        AddPoint(parent, "Goal shower", Vector3.Zero)
            .Object.Add(
                new ParticleSystem
                {
                    Duration = 4,
                    Loops = true,
                    StartDelaySeconds = 1.2f,
                    ParticlesPerSecond = 110,
                    MaxParticles = 480,
                    LifetimeSeconds = (3.5f, 4.2f),
                    StartSpeed = (0, 1),
                    StartSize = (.14f, .28f),
                    EmissionBoxSize = new(34, 2, 24),
                }.WithPaperMotion()
            );

    /// <summary>
    /// Adds camera flashes in the stands: on the far side if the end is 0, or else behind one of the goals.
    /// </summary>
    static Particles AddFlashes(Transform parent, int end)
    {
        var at = AddPoint(
            parent,
            "Flashes",
            end == 0 ? new(0, 14, FrontRowZ + 16) : new(end * (FrontRowX + 12), 13, 0)
        );
        at.Object.Add(
            new ParticleSystem
            {
                Duration = 1.6f,
                ParticlesPerSecond = end == 0 ? 16 : 8,
                MaxParticles = 40,
                LifetimeSeconds = (.08f, .16f),
                StartSpeed = 0,
                StartSize = (2.6f, 5),
                EmissionBoxSize = end == 0 ? new(170, 14, 26) : new(20, 12, 76),
                IsAdditive = true,
                Texture = ParticleTextures.Star,
            }
        );
        return Add(at, CrowdParticleType.Flash, end);
    }

    static Transform AddPoint(Transform parent, string name, Vector3 position)
    {
        var place = new SceneObject(name, parent).Transform;
        place.LocalPosition = position;
        return place;
    }

    static Particles Add(Transform at, CrowdParticleType type, int end) =>
        at.Object.Add(new Particles { type = type, leftSide = end <= 0 });
}
