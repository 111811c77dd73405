namespace Strikora.Progression;

[Saved]
public sealed class CopaProgressNode(int levelId) : CupProgressNode(levelId)
{
    CopaProgressNode()
        : this(0) { }
}
