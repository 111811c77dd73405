namespace Strikora.Progression;

/// <summary>What the player has made of one level. The names of its members stand in the save files.</summary>
[Saved]
public class BaseCareerProgressItem(int levelId = 0)
{
    public BaseCareerProgressItem()
        : this(0) { }

    public int LevelId { get; private set; } = levelId;
    public bool Open { get; set; }
    public bool Completed { get; set; }

    /// <summary>The map has shown the player that it opened.</summary>
    public bool Seen { get; set; }
    public bool WasPlayed { get; set; }

    public virtual int NumStars => 0;

    public virtual void SetStars(int s) { }

    public bool IsDone => Open && Completed;

    /// <summary>Open, and still to be won or claimed.</summary>
    public bool IsWaiting => Open && !Completed;
}
