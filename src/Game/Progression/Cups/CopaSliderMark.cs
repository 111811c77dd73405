using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

/// <summary>A mark on the star bar of a cup's map: it lights up when the stars reach it.</summary>
public sealed class CopaSliderMark : Component
{
    static readonly Colour lit = new(241, 51, 69);
    static readonly Colour dark = new(255, 255, 255, 50);

    // The bar on both sides of the mark.
    public required Image left;
    public required Image right;

    public Image? star;
    public Label? starNum;

    /// <summary>The sparks of a mark that has just been reached.</summary>
    public Func<Sparks> psStars = () => new(Colour.White);
    public bool active;

    /// <summary>With <paramref name="force"/> only the colours change, without a show.</summary>
    public void Setup(bool reached, bool force)
    {
        if (reached == active && !force)
        {
            return;
        }
        if (reached && !active && !force)
        {
            Run(Sparkle(left));
            if (star != null)
            {
                Run(Sparkle(star));
            }
        }
        left.Colour = right.Colour = reached ? lit : dark;
        var white = Colour.White.Fade(reached ? 1 : .5f);
        if (star != null)
        {
            star.Colour = white;
        }
        if (starNum != null)
        {
            starNum.Colour = white;
        }
        active = reached;
    }

    IEnumerator<Wait> Sparkle(Element at)
    {
        var sparks = at.Add(psStars());
        yield return Wait.Frame;
        yield return Wait.While(() => sparks.IsAlive);
        at.Remove(sparks);
    }
}
