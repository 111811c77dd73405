using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Practice;

/// <summary>Shows the stars that a run would earn now. An icon tells whether time, points or attempts decide them.</summary>
public sealed class PratciseChallengeStars : Shape
{
    const float StarSize = 54;
    const float SpaceBetweenStars = 4;
    const float FirstStarX = 88;

    readonly PratciseChallengeIcon kind;
    readonly Image[] icons = new Image[Core.MaxStars];

    public PratciseChallengeStars(Place place)
        : base(place, Colours.Dark, 12, Brush.DefaultSlant)
    {
        for (int i = 0; i < Core.MaxStars; i++)
        {
            icons[i] = Add(
                new Image(Place.Left(FirstStarX + i * (StarSize + SpaceBetweenStars), 0, StarSize, StarSize))
            );
        }
        kind = Add(new PratciseChallengeIcon(Place.Left(28, 0, 44, 44), speed: 3));
    }

    public void Init(LevelChallengeType challengeType)
    {
        foreach (var icon in icons)
        {
            icon.Sprite = "star";
        }
        kind.Icon = challengeType switch
        {
            LevelChallengeType.Time => "clock",
            LevelChallengeType.Score => "medal",
            LevelChallengeType.Attempts => "repeat",
            _ => "",
        };
        IconAnimation();
    }

    public void UpdateIcons(int stars)
    {
        for (int i = 0; i < Core.MaxStars; i++)
        {
            icons[i].Colour = i < stars ? Colours.Shop : Colour.White.ScaleAlpha(.3f);
        }
    }

    public void IconAnimation() => kind.TimerAnimation();
}
