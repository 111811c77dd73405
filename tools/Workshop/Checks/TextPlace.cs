using Engine.Interface;

namespace Strikora.Workshop.Checks;

/// <summary>
/// A line of places.tsv: where a text appears and how much room it has. "D56 700 2" stands for typeface and font size,
/// width, and number of lines (1 if left out); a C after the size means capitals. "bubble" is a speech bubble, "note" a
/// notification, and "empty" at the end allows an empty text.
/// </summary>
sealed class TextPlace
{
    const float BubbleWidth = 760;
    const float BubbleType = 40;
    const int BubbleLines = 6;
    const int NoteLetters = 90;

    readonly Role role = Role.Label;
    readonly float type = BubbleType;
    readonly float width = BubbleWidth;
    readonly int lines = BubbleLines;
    readonly bool isNote;
    readonly bool capitals = true;
    readonly string[] samples;

    public readonly string Key;
    public readonly string Room;
    public bool MayBeEmpty => Room.EndsWith("empty", StringComparison.Ordinal);
    public bool IsBubble => Room.StartsWith("bubble", StringComparison.Ordinal);

    /// <summary>Whether the text appears in capitals, which some letters don't have.</summary>
    public bool InCapitals => capitals && !isNote;

    public TextPlace(string line)
    {
        string[] field = line.Split('\t');
        Key = field[0];
        Room = field[2];
        samples =
        [
            .. field[3].Split("; ", StringSplitOptions.RemoveEmptyEntries).Select(s => s[(s.IndexOf('=') + 1)..]),
        ];
        isNote = Room.StartsWith("note", StringComparison.Ordinal);
        if (IsBubble || isNote)
        {
            return;
        }
        string[] part = Room.Split(' ');
        role = part[0][0] switch
        {
            'D' => Role.Display,
            'N' => Role.Number,
            'B' => Role.Text,
            _ => Role.Label,
        };
        capitals = role.Capitals || part[0].EndsWith('C');
        type = float.Parse(part[0].Trim('C')[1..], CultureInfo.InvariantCulture);
        width = float.Parse(part[1], CultureInfo.InvariantCulture);
        lines = part.Length > 2 && int.TryParse(part[2], out int given) ? given : 1;
    }

    /// <summary>
    /// Whether the text fits, with sample values filled in and the font as small as the interface may make it.
    /// </summary>
    public bool Holds(string text, Dictionary<string, string> all)
    {
        // A sample value may be a text key, which stands for that text.
        if (samples.Length > 0)
        {
            text = Plurals.Format(
                text,
                all["label_times"],
                [.. samples.Select(s => all.GetValueOrDefault(s.TrimStart('^'), s))]
            );
        }
        if (isNote)
        {
            return text.Length <= NoteLetters;
        }
        if (capitals)
        {
            text = text.ToUpperInvariant();
        }
        // A speech bubble doesn't wrap lines, and "|" ends the part of the text that is shown first.
        if (IsBubble)
        {
            return text.Split('|', '\n') is { Length: <= BubbleLines } rows
                && rows.All(row =>
                    new Paragraph
                    {
                        Role = role,
                        Type = type,
                        Text = row,
                    }
                        .Size
                        .X <= width
                );
        }
        var paragraph = new Paragraph
        {
            Role = role,
            Type = type,
            Text = text,
            Width = width,
            MostLines = lines,
        };
        return paragraph.Lines <= lines && paragraph.Size.X <= width + 1;
    }
}
