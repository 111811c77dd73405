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
    const float BubbleFontSize = 40;
    const int BubbleLines = 6;
    const int MaxNoteLength = 90;

    readonly TextRole role = TextRole.Label;
    readonly float fontSize = BubbleFontSize;
    readonly float width = BubbleWidth;
    readonly int maxLines = BubbleLines;
    readonly bool isNote;
    readonly bool usesCapitals = true;
    readonly string[] sampleValues;

    public readonly string Key;
    public readonly string Room;
    public bool MayBeEmpty => Room.EndsWith("empty", StringComparison.Ordinal);
    public bool IsBubble => Room.StartsWith("bubble", StringComparison.Ordinal);

    /// <summary>Whether the text appears in capitals, which some letters don't have.</summary>
    public bool IsInCapitals => usesCapitals && !isNote;

    public TextPlace(string line)
    {
        string[] field = line.Split('\t');
        Key = field[0];
        Room = field[2];
        sampleValues =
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
            'D' => TextRole.Display,
            'N' => TextRole.Number,
            'B' => TextRole.Text,
            _ => TextRole.Label,
        };
        usesCapitals = role.IsAllCapitals || part[0].EndsWith('C');
        fontSize = float.Parse(part[0].Trim('C')[1..], CultureInfo.InvariantCulture);
        width = float.Parse(part[1], CultureInfo.InvariantCulture);
        maxLines = part.Length > 2 && int.TryParse(part[2], out int given) ? given : 1;
    }

    /// <summary>
    /// Whether the text fits, with sample values filled in and the font as small as the interface may make it.
    /// </summary>
    public bool Fits(string text, Dictionary<string, string> all)
    {
        // A sample value may be a text key, which stands for that text.
        if (sampleValues.Length > 0)
        {
            text = Plurals.Format(
                text,
                all["label_times"],
                [.. sampleValues.Select(s => all.GetValueOrDefault(s.TrimStart('^'), s))]
            );
        }
        if (isNote)
        {
            return text.Length <= MaxNoteLength;
        }
        if (usesCapitals)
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
                        FontSize = fontSize,
                        Text = row,
                    }
                        .Size
                        .X <= width
                );
        }
        var paragraph = new Paragraph
        {
            Role = role,
            FontSize = fontSize,
            Text = text,
            Width = width,
            MaxLines = maxLines,
        };
        return paragraph.LineCount <= maxLines && paragraph.Size.X <= width + 1;
    }
}
