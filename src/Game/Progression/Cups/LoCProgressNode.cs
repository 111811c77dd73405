namespace Strikora.Progression;

[Saved]
public sealed class LoCProgressNode(int levelId) : CupProgressNode(levelId)
{
    LoCProgressNode()
        : this(0) { }
}
