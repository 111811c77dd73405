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

    public static void Seat(MeshBuilder people, Vector3 foot, int look, Random chance, Vector2 light)
    {
        // His look, when he moves, how soon he jumps up, and how bright his clothes are.
        var traits = new Colour(
            (byte)look,
            (byte)chance.Next(256),
            (byte)chance.Next(20, 256),
            (byte)chance.Next(90, 165)
        );
        var size = new Vector3(look > Steward ? 1.9f : 1, 0, 0);
        people.Plain(Vertex(-1, 0), Vertex(1, 0), Vertex(1, 1), Vertex(-1, 1));
        ushort Vertex(float x, float y) => people.Vertex(foot, size, new(x, y), light, traits);
    }
}
