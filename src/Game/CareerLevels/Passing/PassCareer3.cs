using Strikora.Foundation.Look;

namespace Strikora.CareerLevels;

/// <summary>
/// The user passes between sliding walls within three seconds. With each objective, the pass becomes more diagonal.
/// </summary>
public sealed class PassCareer3 : PassPastWalls
{
    const float MaxPassSeconds = 3;
    const float ZoneShiftPerObjective = 5;
    const float FullArrowAlpha = .5f;
    const float DimmedArrowAlpha = .2f;

    /// <summary>Arrow that shows the direction of the pass. It is dimmed while a wall is in the way.</summary>
    public required Effects arrow;

    float failTimer;
    float arrowAlpha;

    public override void Restart(bool first)
    {
        int objectives = _pratcise.ActualObjectives;
        float shift = ZoneShiftPerObjective * objectives * (objectives == 1 ? -1 : 1);
        playersPos[0].Transform.Position = playersPos[0].Position with { X = shift };
        playersPos[1].Transform.Position = playersPos[1].Position with { X = -shift };
        base.Restart(first);

        failTimer = MaxPassSeconds;
        var way = (Receiver.Position - Passer.Position).Flat();
        arrow.Transform.SetPositionAndRotation(Passer.Position.Flat() + way / 4, Maths.Look(way));
        arrowAlpha = FullArrowAlpha;
        arrow.SetAlphaLerp(arrowAlpha, instant: true);
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (!Ball.HasOwner)
        {
            failTimer -= Time.Delta;
        }
        if (failTimer <= 0)
        {
            Fail();
        }
        bool isCovered = Array.Exists(walls, static wall => MathF.Abs(wall.Position.X) < GetWallHalfWidth(wall));
        float alpha = isCovered ? DimmedArrowAlpha : FullArrowAlpha;
        FadeArrow(ballFree ? 0 : alpha);
    }

    void FadeArrow(float alpha)
    {
        if (alpha != arrowAlpha)
        {
            arrowAlpha = alpha;
            arrow.AlphaLerp(arrow.GetImageAlpha, alpha);
        }
    }
}
