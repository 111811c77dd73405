using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>
/// Capital letters for crests, given as lines that are drawn with a broad pen. Positions run from 0 to 1, y downwards.
/// </summary>
static class BlockLetters
{
    // Pen width and gap between letters, as fractions of a letter's height.
    const float PenWidth = .21f;
    const float LetterGap = .17f;

    static readonly Dictionary<char, (float Width, string Lines)> All = new()
    {
        ['A'] = (.50f, "M0,1 L.5,0 L1,1 M.2,.68 L.8,.68"),
        ['B'] = (.42f, "M0,0 L0,1 L.55,1 Q1,1 1,.75 Q1,.5 .55,.5 L0,.5 M.5,.5 Q.92,.5 .92,.25 Q.92,0 .5,0 L0,0"),
        ['C'] = (.42f, "M1,.27 Q1,0 .5,0 Q0,0 0,.3 L0,.7 Q0,1 .5,1 Q1,1 1,.73"),
        ['D'] = (.43f, "M0,0 L0,1 L.4,1 Q1,1 1,.65 L1,.35 Q1,0 .4,0 L0,0"),
        ['E'] = (.36f, "M1,0 L0,0 L0,1 L1,1 M0,.49 L.85,.49"),
        ['F'] = (.36f, "M1,0 L0,0 L0,1 M0,.5 L.85,.5"),
        ['G'] = (.44f, "M1,.25 Q1,0 .5,0 Q0,0 0,.3 L0,.7 Q0,1 .5,1 Q1,1 1,.72 L1,.54 L.6,.54"),
        ['H'] = (.44f, "M0,0 L0,1 M1,0 L1,1 M0,.5 L1,.5"),
        ['I'] = (0, "M0,0 L0,1"),
        ['J'] = (.34f, "M1,0 L1,.7 Q1,1 .5,1 Q0,1 0,.78"),
        ['K'] = (.45f, "M0,0 L0,1 M1,0 L0,.62 M.32,.42 L1,1"),
        ['L'] = (.34f, "M0,0 L0,1 L1,1"),
        ['M'] = (.60f, "M0,1 L0,0 L.5,.62 L1,0 L1,1"),
        ['N'] = (.46f, "M0,1 L0,0 L1,1 L1,0"),
        ['O'] = (.45f, "M.5,0 Q1,0 1,.3 L1,.7 Q1,1 .5,1 Q0,1 0,.7 L0,.3 Q0,0 .5,0"),
        ['P'] = (.42f, "M0,1 L0,0 L.5,0 Q1,0 1,.29 Q1,.58 .5,.58 L0,.58"),
        ['Q'] = (.45f, "M.5,0 Q1,0 1,.3 L1,.7 Q1,1 .5,1 Q0,1 0,.7 L0,.3 Q0,0 .5,0 M.6,.72 L1.05,1.06"),
        ['R'] = (.44f, "M0,1 L0,0 L.5,0 Q1,0 1,.28 Q1,.56 .5,.56 L0,.56 M.5,.56 L1,1"),
        ['S'] = (.42f, "M1,.24 Q1,0 .5,0 Q0,0 0,.25 Q0,.44 .5,.5 Q1,.56 1,.76 Q1,1 .5,1 Q0,1 0,.76"),
        ['T'] = (.44f, "M0,0 L1,0 M.5,0 L.5,1"),
        ['U'] = (.45f, "M0,0 L0,.7 Q0,1 .5,1 Q1,1 1,.7 L1,0"),
        ['V'] = (.50f, "M0,0 L.5,1 L1,0"),
        ['W'] = (.72f, "M0,0 L.25,1 L.5,.3 L.75,1 L1,0"),
        ['X'] = (.48f, "M0,0 L1,1 M1,0 L0,1"),
        ['Y'] = (.48f, "M0,0 L.5,.52 L1,0 M.5,.52 L.5,1"),
        ['Z'] = (.42f, "M0,0 L1,0 L0,1 L1,1"),
        ['0'] = (.42f, "M.5,0 Q1,0 1,.3 L1,.7 Q1,1 .5,1 Q0,1 0,.7 L0,.3 Q0,0 .5,0"),
        ['1'] = (.22f, "M0,.2 L1,0 L1,1"),
        ['2'] = (.40f, "M0,.26 Q0,0 .5,0 Q1,0 1,.27 Q1,.46 .6,.64 L0,1 L1,1"),
        ['3'] = (.40f, "M0,.2 Q.05,0 .5,0 Q.95,0 .95,.25 Q.95,.48 .4,.48 Q1,.48 1,.74 Q1,1 .5,1 Q.05,1 0,.8"),
        ['4'] = (.44f, "M.75,1 L.75,0 L0,.7 L1,.7"),
        ['5'] = (.40f, "M.95,0 L.1,0 L.05,.45 Q.2,.38 .5,.38 Q1,.38 1,.68 Q1,1 .5,1 Q.05,1 0,.82"),
        ['6'] = (.42f, "M.9,.12 Q.8,0 .5,0 Q0,0 0,.4 L0,.7 Q0,1 .5,1 Q1,1 1,.7 Q1,.42 .5,.42 Q.1,.42 0,.65"),
        ['7'] = (.40f, "M0,0 L1,0 L.4,1"),
        ['8'] = (
            .42f,
            "M.5,.48 Q.05,.48 .05,.24 Q.05,0 .5,0 Q.95,0 .95,.24 Q.95,.48 .5,.48 Q1,.48 1,.74 Q1,1 .5,1 Q0,1 0,.74 Q0,.48 .5,.48"
        ),
        ['9'] = (.42f, "M.1,.88 Q.2,1 .5,1 Q1,1 1,.6 L1,.3 Q1,0 .5,0 Q0,0 0,.3 Q0,.58 .5,.58 Q.9,.58 1,.35"),
        ['.'] = (0, "M0,1 L0,.99"),
        ['-'] = (.25f, "M0,.55 L1,.55"),
        [' '] = (.10f, ""),
    };

    public static float Width(string text, float height) =>
        text.Sum(character => All[character].Width + PenWidth + LetterGap) * height - LetterGap * height;

    /// <summary>Returns one letter, whose upper left corner is at (0, 0).</summary>
    static Outline LetterOutline(char character, float height)
    {
        var (width, lines) = All[character];
        var letter = new Outline();
        float pen = PenWidth * height;
        foreach (var line in Shapes.Parse(lines).Loops)
        {
            letter.Add(
                Shapes.Line(
                    [.. line.Select(p => new Vector2(pen / 2 + p.X * width * height, pen / 2 + p.Y * (height - pen)))],
                    pen
                )
            );
        }
        return letter;
    }

    /// <summary>Returns a line of text whose centre is at x, y.</summary>
    public static Outline Line(string text, float x, float y, float height)
    {
        var line = new Outline();
        float at = x - Width(text, height) / 2;
        foreach (char character in text)
        {
            line.Add(LetterOutline(character, height).Transform(Matrix3x2.CreateTranslation(at, y - height / 2)));
            at += (All[character].Width + PenWidth + LetterGap) * height;
        }
        return line;
    }

    /// <summary>
    /// Returns text along a circle. It is readable from outside along the top, or from inside along the bottom.
    /// </summary>
    public static Outline Arc(string text, float x, float y, float radius, float height, bool bottom)
    {
        var arc = new Outline();
        float at = -Width(text, height) / 2;
        foreach (char character in text)
        {
            float letterWidth = (All[character].Width + PenWidth) * height;
            float angle = (at + letterWidth / 2) / radius * (bottom ? -1 : 1);
            arc.Add(
                LetterOutline(character, height)
                    .Transform(
                        Matrix3x2.CreateTranslation(-letterWidth / 2, (bottom ? radius : -radius) - height / 2)
                            * Matrix3x2.CreateRotation(angle)
                            * Matrix3x2.CreateTranslation(x, y)
                    )
            );
            at += letterWidth + LetterGap * height;
        }
        return arc;
    }
}
