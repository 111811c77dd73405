namespace Strikora.Progression;

[Saved]
public sealed class EuroProgressNode(int levelId) : CupProgressNode(levelId)
{
    EuroProgressNode()
        : this(0) { }
}
