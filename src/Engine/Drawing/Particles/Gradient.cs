namespace Engine.Drawing;

/// <summary>Colours and opacities that change over time. Each has its own times, from 0 to 1.</summary>
public sealed class Gradient((float Time, Colour Colour)[] colours, (float Time, float Alpha)[] alphas)
{
    /// <summary>Keeps the particle's colour and makes it transparent towards the end.</summary>
    public static readonly Gradient FadeOut = new([(0, Colour.White)], [(0, 1), (.7f, 1), (1, 0)]);

    public Colour ColourAt(float time)
    {
        int i = 0;
        while (i < colours.Length - 1 && colours[i + 1].Time <= time)
        {
            i++;
        }
        var colour =
            i == colours.Length - 1
                ? colours[i].Colour
                : colours[i]
                    .Colour.Lerp(
                        colours[i + 1].Colour,
                        (time - colours[i].Time) / (colours[i + 1].Time - colours[i].Time)
                    );
        i = 0;
        while (i < alphas.Length - 1 && alphas[i + 1].Time <= time)
        {
            i++;
        }
        float alpha =
            i == alphas.Length - 1
                ? alphas[i].Alpha
                : Maths.Lerp(
                    alphas[i].Alpha,
                    alphas[i + 1].Alpha,
                    (time - alphas[i].Time) / (alphas[i + 1].Time - alphas[i].Time)
                );
        return colour.ScaleAlpha(alpha);
    }
}
