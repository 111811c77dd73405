namespace Strikora.Progression;

public sealed class EuroDefinition : CupDefinition
{
    const string EuroTitleLocFormat = "euro_{0}_title";
    const string EuroLongDescLocFormat = "euro_{0}_long";

    public EuroNodeType EuroLevelType { get; init; }

    public override CupNodeType NodeType => (CupNodeType)EuroLevelType;
    public override string LocalizedTitle => Text(Title, EuroTitleLocFormat, Id);
    public override string LocalizedLongDescription => GetLongDescription(EuroLongDescLocFormat, Id);
}
