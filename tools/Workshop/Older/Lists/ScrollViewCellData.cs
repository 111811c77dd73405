using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>One item of a list: a team, a practice or a reward.</summary>
sealed class ScrollViewCellData
{
    public const int LockedState = 0;
    public const int OpenState = 1;
    public const int DoneState = 2;

    public Sprite? sprite;

    /// <summary>The id of the team, practice or reward.</summary>
    public int teamId;
    public int state = OpenState;
    public string desc = "";
    public string title = "";
    public int indexInCategory;
    public Sprite? practiceImage;
}
