namespace Strikora.CareerLevels;

/// <summary>
/// The player runs to the finish through a zone that asks for a trick or a sprint. The zone changes sides with each
/// objective.
/// </summary>
public abstract class TrickCourse : TrickLevel
{
    const float MinZoneShift = 3;
    const float MaxZoneShift = 6;
    const float HintDelaySeconds = .2f;

    bool wasHintShown;

    public override string LongDescription => string.Join('\n', DescriptionLines);

    /// <summary>Lines of the description. The first one explains the task, and is also the text of the hint.</summary>
    string[] DescriptionLines => _def.DescriptionLong.Split('|');

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
    }

    protected override void ResetAttempt(bool first)
    {
        wasHintShown &= !first;
        float side = _pratcise.ActualObjectives % 2 == 0 ? 1 : -1;
        var zone = checkpoints[0].Transform;
        zone.Position = zone.Position with { Z = side * GameRandom.Range(MinZoneShift, MaxZoneShift) };
    }

    protected override void OnZoneEntered(PratciseCheckpoint zone)
    {
        if (zone.IntData == LastZoneCode)
        {
            Success();
        }
        else if (!wasHintShown)
        {
            wasHintShown = true;
            Run(HintBubbleOnboarding(DescriptionLines[0]));
        }
    }

    IEnumerator<Wait> HintBubbleOnboarding(string text)
    {
        yield return Wait.Seconds(HintDelaySeconds);
        if (!blockAll && actualCheckpoint is not null && !IsTaskDone)
        {
            _pratcise.ShowHint(text);
        }
    }
}
