namespace Strikora.Progression;

/// <summary>A level of the daily challenges.</summary>
public sealed class DailyChallengeDefinition : BaseChallengeDefinition
{
    public override string LocalizedTitle => Text(Title, "challenge_{0}_title", Id);
    public override string LocalizedLongDescription => GetLongDescription("challenge_{0}_long", Id);
}
