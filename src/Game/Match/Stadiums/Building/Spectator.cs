using Engine.Drawing;

namespace Strikora.Match;

/// <summary>One person in the crowd: a billboard with a position, a look and a temper, animated by the shader.</summary>
static class Spectator
{
    // Rows of the crowd's picture: five in home clothes, five in the guests', plain ones, then these.
    const int Guests = 5;
    public const int Plain = 10;
    public const int Steward = 15;
    public const int HomeFlag = 16;
    const int GuestFlag = 17;
    public const int Looks = 18;

    /// <summary>Moments 0 and 1 of each row. Stewards have no others, so several share their row.</summary>
    public const int QuietMoments = 2;
    public const int Stewards = CrowdPicture.Frames / QuietMoments;

    /// <summary>So much larger is the picture of somebody who is seen from head to foot.</summary>
    public const float Upright = 1.12f;

    /// <summary>Home shirts thin out towards +x, where the guests sit; everywhere some come in plain clothes.</summary>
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

    /// <summary>Stands on open ground, seen from head to foot, and stays calm whatever happens.</summary>
    public static void Stand(MeshBuilder people, Vector3 foot, int steward, Random chance, Vector2 light) =>
        Add(
            people,
            foot - Vector3.UnitY * CrowdPicture.Card.Z, // the others' picture begins at the knee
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
        // His look, when he moves, how soon he jumps up, and how bright his clothes are.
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
