namespace Strikora.Progression;

/// <summary>Saved progress of a node on a cup's map, with the stars won there.</summary>
[Saved]
public abstract class CupProgressNode(int levelId) : BaseCareerProgressItem(levelId)
{
    public int Stars { get; private set; }
    public override int NumStars => Stars;

    public override void SetStars(int s) => Stars = s;
}
