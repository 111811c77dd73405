using System.Text;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Text in which words between square brackets are links.</summary>
public sealed class InfoText : Label
{
    readonly List<(int First, int Last)> runs = [];
    readonly List<Bounds2D> bounds = [];
    string source = "";

    public string[] links = [Core.PrivacyPolicyUrl];

    public InfoText(Place place, TextRole role, float type, string text)
        : base(place, role, type, "")
    {
        MaxLines = 0;
        Text = text;
        PointerEvents.Clicked += () => OpenLinkAt(ToLocal(PointerEvents.Position));
    }

    /// <summary>The text with its square brackets.</summary>
    public override string Text
    {
        get => source;
        set
        {
            source = value;
            runs.Clear();
            var shown = new StringBuilder();
            int first = -1;
            foreach (char letter in value)
            {
                if (letter is not ('[' or ']'))
                {
                    shown.Append(letter);
                    continue;
                }
                if (first < 0)
                {
                    first = shown.Length;
                    continue;
                }
                runs.Add((first, shown.Length));
                first = -1; // an unmatched last bracket is ignored
            }
            Paragraph.Text = shown.ToString();
        }
    }

    /// <summary>Bounding box of each link in the current layout of the text.</summary>
    public IReadOnlyList<Bounds2D> Bounds
    {
        get
        {
            LayOut();
            bounds.Clear();
            foreach (var (first, last) in runs)
            {
                var box = new Bounds2D();
                box.AddPoint(Paragraph.CaretPosition(first) + TextOrigin);
                box.AddPoint(Paragraph.CaretPosition(last) + TextOrigin + new Vector2(0, Paragraph.LineAdvance));
                bounds.Add(box);
            }
            return bounds;
        }
    }

    void OpenLinkAt(Vector2 at)
    {
        var boxes = Bounds;
        for (int i = 0; i < boxes.Count && i < links.Length; i++)
        {
            if (boxes[i].Inside(at))
            {
                Device.OpenLink(links[i]);
            }
        }
    }

    public sealed class Bounds2D
    {
        Vector2 min = new(float.PositiveInfinity);
        Vector2 max = new(float.NegativeInfinity);

        public void AddPoint(Vector2 p)
        {
            min = Vector2.Min(min, p);
            max = Vector2.Max(max, p);
        }

        public bool Inside(Vector2 p) => min.X < p.X && p.X < max.X && min.Y < p.Y && p.Y < max.Y;
    }
}
