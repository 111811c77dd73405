using Engine.Interface;

namespace Strikora.TournamentScreens;

/// <summary>
/// The gate between the Copa's levels and its matches: a bar of collected stars, with marks that light up when the
/// player reaches them.
/// </summary>
public sealed class CopaFinalNode2 : StarBar
{
    const int TotalStars = 24;
    const int StarsPerMark = 8;
    const float MarkSize = 104;

    readonly List<CopaSliderMark> marks = [];

    public CopaFinalNode2(Colour colour)
        : base(colour, fillEnd: CopaSliderMark.LitColour)
    {
        for (int stars = StarsPerMark; stars <= TotalStars; stars += StarsPerMark)
        {
            float x = BarRect.X + BarRect.Width * stars / TotalStars;
            var place = Place.TopLeft(x - MarkSize / 2, BarRect.Centre.Y - MarkSize / 2 - 4, MarkSize, MarkSize);
            marks.Add(Add(new CopaSliderMark(place, stars)));
        }
    }

    protected override void SetValue(int stars, bool isCounting)
    {
        base.SetValue(stars, isCounting);
        foreach (var mark in marks)
        {
            mark.Setup(reached: stars >= mark.Stars, force: !isCounting);
        }
    }
}
