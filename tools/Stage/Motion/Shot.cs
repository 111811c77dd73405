using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>A small copy of the window's picture, with about the details that people see at a glance.</summary>
sealed class Shot
{
    public const int Width = 160;
    public const int Height = 90;
    const int Colours = 3;
    const int Line = Width * Colours;

    /// <summary>
    /// Distance in points within which a colour is searched for in another picture, so that small movements don't count
    /// as changes.
    /// </summary>
    public const int Near = 2;

    /// <summary>Largest difference between two colour values (0 to 255) that look alike.</summary>
    const byte Alike = 36;

    /// <summary>Red, green and blue of each point, line by line.</summary>
    readonly byte[] light = new byte[Line * Height];

    /// <summary>The smallest and the largest value of each colour near each point.</summary>
    readonly byte[] least;
    readonly byte[] most;

    public Shot(Texture picture)
    {
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                Shrink(picture, x, y);
            }
        }
        least = Spread(Vector.Min);
        most = Spread(Vector.Max);
    }

    void Shrink(Texture picture, int x, int y)
    {
        var (left, right) = (x * picture.Width / Width, (x + 1) * picture.Width / Width);
        var (top, bottom) = (y * picture.Height / Height, (y + 1) * picture.Height / Height);
        var sum = (Red: 0, Green: 0, Blue: 0);
        for (int row = top; row < bottom; row++)
        {
            int end = (row * picture.Width + right) * 4;
            for (int at = (row * picture.Width + left) * 4; at < end; at += 4)
            {
                sum.Red += picture.Pixels[at];
                sum.Green += picture.Pixels[at + 1];
                sum.Blue += picture.Pixels[at + 2];
            }
        }
        int count = (right - left) * (bottom - top);
        int to = y * Line + x * Colours;
        light[to] = (byte)(sum.Red / count);
        light[to + 1] = (byte)(sum.Green / count);
        light[to + 2] = (byte)(sum.Blue / count);
    }

    byte[] Spread(Func<Vector<byte>, Vector<byte>, Vector<byte>> choose) =>
        Spread(Spread(light, Colours, choose), Line, choose);

    /// <param name="step">Number of values from one point to the next.</param>
    static byte[] Spread(byte[] values, int step, Func<Vector<byte>, Vector<byte>, Vector<byte>> choose)
    {
        var spread = (byte[])values.Clone();
        int edge = Near * step;
        for (int i = edge; i < values.Length - edge; i += Vector<byte>.Count)
        {
            int from = Math.Min(i, values.Length - edge - Vector<byte>.Count);
            var chosen = new Vector<byte>(values, from);
            for (int at = from - edge; at <= from + edge; at += step)
            {
                chosen = choose(chosen, new Vector<byte>(values, at));
            }
            chosen.CopyTo(spread, from);
        }
        return spread;
    }

    /// <summary>
    /// Whether the point shows a colour that neither of the two other pictures has near it, nor any colour between
    /// theirs. So a fade from one picture to the other isn't strange.
    /// </summary>
    /// <param name="widely">
    /// Whether the colour must also be missing farther around, since a moving camera shifts everything.
    /// </param>
    public bool IsStrange(int point, Shot before, Shot after, bool widely)
    {
        if (!IsStrange(point, point, before, after))
        {
            return false;
        }
        for (int side = 0; widely && side < 9; side++)
        {
            int x = point % Width + (side % 3 - 1) * 2 * Near;
            int y = point / Width + (side / 3 - 1) * 2 * Near;
            if (x is >= 0 and < Width && y is >= 0 and < Height && !IsStrange(point, y * Width + x, before, after))
            {
                return false;
            }
        }
        return true;
    }

    /// <param name="place">The point in the other pictures.</param>
    bool IsStrange(int point, int place, Shot before, Shot after)
    {
        for (int colour = 0; colour < Colours; colour++)
        {
            byte shown = light[point * Colours + colour];
            int at = place * Colours + colour;
            if (
                shown > Math.Max(before.most[at], after.most[at]) + Alike
                || shown < Math.Min(before.least[at], after.least[at]) - Alike
            )
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Whether one of the pictures shows something at the point that the other one doesn't have near it.
    /// </summary>
    public static bool Differ(Shot one, Shot other, int point, bool widely = false) =>
        one.IsStrange(point, other, other, widely) || other.IsStrange(point, one, one, widely);
}
