using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Adds fire, playing areas and circles of spots to the layouts of mini-games.</summary>
static class MinigameParts
{
    public static readonly Colour[] FireColours = [new(255, 226, 110), new(255, 160, 40), new(245, 90, 20)];

    /// <param name="size">Size of the fire, where 1 is about the size of a player.</param>
    /// <param name="area">Side length in units of the square from which the fire rises.</param>
    public static ParticleSystem AddFireball(this SceneObject parent, float size, float area = 0) =>
        new SceneObject("Fireball", parent.Transform).Add(
            new ParticleSystem
            {
                Duration = .1f,
                BurstCount = (int)(70 * size),
                MaxParticles = (int)(140 * size),
                EmissionBoxSize = new(area, 0, area),
                SpreadDegrees = area > 0 ? 20 : 110,
                LifetimeSeconds = (.4f, .9f),
                StartSpeed = (2 * size, 12 * size),
                StartSize = (1.8f, 3.4f),
                SizeOverLifetime = (1, .4f),
                Drag = 3,
                StartColours = FireColours,
                ColourOverLifetime = Gradient.FadeOut,
                Texture = ParticleTextures.Dot,
                Order = DrawOrder.FloatingObjects + 1,
            }
        );

    /// <summary>
    /// Adds an area around the centre spot that the player must not leave. Its fill is faint, so that the grass can be seen.
    /// </summary>
    public static PratciseCheckpoint AddPlayingArea(
        this SceneObject parent,
        int code,
        float length,
        float width,
        float fill = .04f
    )
    {
        var area = parent.AddZone(code, 0, 0, length, width, LevelMarks.TallZoneHeight);
        area.SetAlpha(PratciseCheckpoint.FullOutlineAlpha, fill, 0);
        return area;
    }

    /// <summary>Adds spots on a circle around the centre spot, which they all face.</summary>
    public static Transform[] AddCircleOfSpots(this SceneObject parent, int count, float radius, float firstYaw)
    {
        var spots = new Transform[count];
        for (int i = 0; i < count; i++)
        {
            float yaw = firstYaw + 360f * i / count;
            var place = Vector3.Transform(Vector3.UnitZ * radius, Maths.Yaw(yaw));
            spots[i] = parent.AddSpot(place.X, place.Z, yaw + 180);
        }
        return spots;
    }
}
