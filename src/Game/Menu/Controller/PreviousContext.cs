namespace Strikora.Menu;

/// <summary>The screen that the player had open and to which the menu can return.</summary>
public struct PreviousContext(int selectorId)
{
    /// <summary>The item selected on a mode's screen; 0 for none.</summary>
    public int id = selectorId;
    public MenuContext menuContext;
    public GameModeType gameModeType;

    /// <summary>
    /// Layer that was open on the screen. 0 is the main layer. On the quick match, 1 are the rosters, 2 the match
    /// settings, 3 the team lists.
    /// </summary>
    public int modeLayer;
    public bool isTeamSelection;

    /// <summary>Whether the player has bought a kit on a visit to the shop. The team wears it after the return.</summary>
    public bool hasNewKit;

    public void SetIDs(int selectorId, int layer)
    {
        id = selectorId;
        modeLayer = layer;
    }

    public void SetContext(MenuContext context, GameModeType modeType)
    {
        menuContext = context;
        gameModeType = modeType;
    }

    /// <summary>Clears what was selected on the screen, but keeps which screen was open.</summary>
    public void Default()
    {
        id = 0;
        modeLayer = 0;
        isTeamSelection = false;
    }
}
