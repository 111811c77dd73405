using Engine.Interface;

namespace Strikora.Workshop.Checks;

/// <summary>
/// A line of places.tsv, which tells where a text appears and how much room it has. "L30C 700 2" means: typeface L, font
/// size 30, capitals, a width of 700 units, 2 lines. "bubble" is a speech bubble, "note" a notification, and "empty" at the
/// end allows an empty text.
/// </summary>
sealed class TextPlace
{
    const float BubbleWidth = 760;
    const float BubbleFontSize = 40;
    const int MaxBubbleLines = 6;
    const int MaxNotificationLength = 90;

    readonly TextRole role = TextRole.Label;
    readonly float fontSize = BubbleFontSize;
    readonly float width = BubbleWidth;
    readonly int maxLines = MaxBubbleLines;
    readonly bool isNotification;
    readonly bool usesCapitals = true;
    readonly string[] sampleValues;

    public readonly string Key;
    public readonly string AvailableRoom;
    public bool MayBeEmpty => AvailableRoom.EndsWith("empty", StringComparison.Ordinal);
    public bool IsBubble => AvailableRoom.StartsWith("bubble", StringComparison.Ordinal);

    /// <summary>Whether the text appears in capitals. It may then contain no ß, which has no capital form.</summary>
    public bool IsInCapitals => usesCapitals && !isNotification;

    public TextPlace(string line)
    {
        string[] field = line.Split('\t');
        Key = field[0];
        AvailableRoom = field[2];
        sampleValues =
        [
            .. field[3].Split("; ", StringSplitOptions.RemoveEmptyEntries).Select(s => s[(s.IndexOf('=') + 1)..]),
        ];
        isNotification = AvailableRoom.StartsWith("note", StringComparison.Ordinal);
        if (IsBubble || isNotification)
        {
            return;
        }
        string[] part = AvailableRoom.Split(' ');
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
        // A sample value may be the key of a text. Then that text is filled in.
        if (sampleValues.Length > 0)
        {
            text = Plurals.Format(
                text,
                all["label_times"],
                [.. sampleValues.Select(s => all.GetValueOrDefault(s.TrimStart('^'), s))]
            );
        }
        if (isNotification)
        {
            return text.Length <= MaxNotificationLength;
        }
        if (usesCapitals)
        {
            text = text.ToUpperInvariant();
        }
        // Speech bubbles don't wrap lines. Lines end at "|" or at a line break.
        if (IsBubble)
        {
            return text.Split('|', '\n') is { Length: <= MaxBubbleLines } rows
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
