using Engine.Drawing;
using Engine.Interface;

namespace Strikora.TournamentScreens;

/// <summary>
/// The gate between the Copa's levels and its matches: a bar of collected stars, with marks that light up when the
/// player reaches them.
/// </summary>
public sealed class CopaFinalNode2 : StarSlider
{
    const int AllStars = 24;
    const int MarkEvery = 8;
    const float MarkSize = 104;

    readonly List<CopaSliderMark> marks = [];

    public CopaFinalNode2(Colour colour)
        : base(colour, fillEnd: CopaSliderMark.Lit)
    {
        for (int stars = MarkEvery; stars <= AllStars; stars += MarkEvery)
        {
            float x = Track.X + Track.Width * stars / AllStars;
            var place = Place.TopLeft(x - MarkSize / 2, Track.Middle.Y - MarkSize / 2 - 4, MarkSize, MarkSize);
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
