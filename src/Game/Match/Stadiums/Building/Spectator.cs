using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Adds spectators to a mesh. Each is a billboard with an appearance and a temperament, which the shader animates.
/// </summary>
static class Spectator
{
    // Rows of the crowd's sprite sheet. Rows 0 to 4 are home supporters; away supporters and neutral spectators have
    // five rows each.
    const int Guests = 5;
    public const int Plain = 10;
    public const int Steward = 15;
    public const int HomeFlag = 16;
    const int GuestFlag = 17;
    public const int Looks = 18;

    /// <summary>
    /// Number of animation frames at the start of each row in which the person is calm. Stewards need no others, so
    /// several of them share one row.
    /// </summary>
    public const int QuietMoments = 2;
    public const int Stewards = CrowdPicture.Frames / QuietMoments;

    /// <summary>Size of a sprite that shows a person from head to foot, relative to the other sprites.</summary>
    public const float Upright = 1.12f;

    /// <summary>
    /// Chooses the appearance of the spectator at a position. Away supporters sit towards positive x, home supporters
    /// elsewhere, and some people everywhere wear neutral clothes.
    /// </summary>
    public static int Dress(Vector2 at, Random chance)
    {
        float guests = Math.Clamp((at.X - 62) / 14, 0, 1) * Math.Clamp((at.Y + 20) / 30, .12f, 1) * .93f + .02f;
        if (chance.NextSingle() < .006f)
        {
            return chance.NextSingle() < guests ? GuestFlag : HomeFlag;
        }
        if (chance.NextSingle() < .20f)
        {
            return chance.Next(Plain, Steward);
        }
        return chance.NextSingle() < guests ? chance.Next(Guests, Plain) : chance.Next(0, Guests);
    }

    public static void Seat(MeshBuilder people, Vector3 foot, int look, Random chance, Vector2 light) =>
        Add(people, foot, look, chance, light, size: look > Steward ? 1.9f : 1);

    /// <summary>
    /// Adds a steward or photographer, who stands on the ground, is visible from head to foot and never jumps.
    /// </summary>
    public static void Stand(MeshBuilder people, Vector3 foot, int steward, Random chance, Vector2 light) =>
        Add(
            people,
            foot - Vector3.UnitY * CrowdPicture.Card.Z, // the other sprites begin at the knees
            Steward,
            chance,
            light,
            Upright,
            firstMoment: steward * QuietMoments,
            leastTemper: byte.MaxValue
        );

    static void Add(
        MeshBuilder people,
        Vector3 foot,
        int look,
        Random chance,
        Vector2 light,
        float size,
        int firstMoment = 0,
        int leastTemper = 0
    )
    {
        // The person's appearance, phase of the animation, calmness and brightness of the clothes.
        var traits = new Colour(
            (byte)look,
            (byte)chance.Next(256),
            (byte)Math.Max(chance.Next(20, 256), leastTemper),
            (byte)chance.Next(90, 165)
        );
        var card = new Vector3(size, firstMoment, 0);
        people.Plain(Vertex(-1, 0), Vertex(1, 0), Vertex(1, 1), Vertex(-1, 1));
        ushort Vertex(float x, float y) => people.Vertex(foot, card, new(x, y), light, traits);
    }
}
