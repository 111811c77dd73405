using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>A small copy of the window's picture, with about the details that people see at a glance.</summary>
sealed class Thumbnail
{
    public const int Width = 160;
    public const int Height = 90;
    const int ColourChannels = 3;
    const int ValuesPerLine = Width * ColourChannels;

    /// <summary>Distance in pixels of the thumbnail by which something may move without counting as a change.</summary>
    public const int SearchRadius = 2;

    /// <summary>Largest difference between two colour values (0 to 255) that look alike.</summary>
    const byte MaxColourDifference = 36;

    /// <summary>Red, green and blue of each pixel, line by line.</summary>
    readonly byte[] colours = new byte[ValuesPerLine * Height];

    /// <summary>For each pixel, the smallest red, green and blue within `SearchRadius`.</summary>
    readonly byte[] smallestNearbyColours;
    readonly byte[] largestNearbyColours;

    public Thumbnail(Texture picture)
    {
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                AveragePixel(picture, x, y);
            }
        }
        smallestNearbyColours = FindNearbyExtremes(Vector.Min);
        largestNearbyColours = FindNearbyExtremes(Vector.Max);
    }

    void AveragePixel(Texture picture, int x, int y)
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
        int to = y * ValuesPerLine + x * ColourChannels;
        colours[to] = (byte)(sum.Red / count);
        colours[to + 1] = (byte)(sum.Green / count);
        colours[to + 2] = (byte)(sum.Blue / count);
    }

    /// <summary>Average relative luminance (0 for black, 1 for white) of a square with the given upper left pixel.</summary>
    public float AverageLuminance(int left, int top, int size)
    {
        float sum = 0;
        for (int y = top; y < top + size; y++)
        {
            for (int x = left; x < left + size; x++)
            {
                int at = y * ValuesPerLine + x * ColourChannels;
                sum +=
                    .2126f * ToLinear(colours[at])
                    + .7152f * ToLinear(colours[at + 1])
                    + .0722f * ToLinear(colours[at + 2]);
            }
        }
        return sum / (size * size);
    }

    static float ToLinear(byte colour) => MathF.Pow(colour / 255f, 2.2f);

    byte[] FindNearbyExtremes(Func<Vector<byte>, Vector<byte>, Vector<byte>> choose) =>
        FindNearbyExtremes(FindNearbyExtremes(colours, ColourChannels, choose), ValuesPerLine, choose);

    /// <param name="step">Number of values from one pixel to the next.</param>
    static byte[] FindNearbyExtremes(byte[] values, int step, Func<Vector<byte>, Vector<byte>, Vector<byte>> choose)
    {
        var spread = (byte[])values.Clone();
        int edge = SearchRadius * step;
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
    /// Whether both other pictures lack the pixel's colour near this pixel. A colour between theirs doesn't count, since it
    /// comes from a fade.
    /// </summary>
    /// <param name="widely">
    /// Whether the colour must be missing in a wider area, since a moving camera shifts everything.
    /// </param>
    public bool IsStrangePixel(int pixel, Thumbnail before, Thumbnail after, bool widely)
    {
        if (!IsStrangePixel(pixel, pixel, before, after))
        {
            return false;
        }
        for (int side = 0; widely && side < 9; side++)
        {
            int x = pixel % Width + (side % 3 - 1) * 2 * SearchRadius;
            int y = pixel / Width + (side / 3 - 1) * 2 * SearchRadius;
            if (x is >= 0 and < Width && y is >= 0 and < Height && !IsStrangePixel(pixel, y * Width + x, before, after))
            {
                return false;
            }
        }
        return true;
    }

    /// <param name="otherPixel">The pixel to compare with in the other pictures.</param>
    bool IsStrangePixel(int pixel, int otherPixel, Thumbnail before, Thumbnail after)
    {
        for (int colour = 0; colour < ColourChannels; colour++)
        {
            byte shown = colours[pixel * ColourChannels + colour];
            int at = otherPixel * ColourChannels + colour;
            if (
                shown > Math.Max(before.largestNearbyColours[at], after.largestNearbyColours[at]) + MaxColourDifference
                || shown
                    < Math.Min(before.smallestNearbyColours[at], after.smallestNearbyColours[at]) - MaxColourDifference
            )
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Whether the pixel has clearly changed from one picture to the other, and not only by a small movement.
    /// </summary>
    public static bool DoColoursDiffer(Thumbnail one, Thumbnail other, int pixel, bool widely = false) =>
        one.IsStrangePixel(pixel, other, other, widely) || other.IsStrangePixel(pixel, one, one, widely);
}
