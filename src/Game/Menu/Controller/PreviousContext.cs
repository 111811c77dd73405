namespace Strikora.Menu;

/// <summary>The screen that the player had open, so that he can be returned to it.</summary>
public struct PreviousContext(int selectorId)
{
    /// <summary>The item selected on a mode's screen; 0 for none.</summary>
    public int id = selectorId;
    public MenuContext menuContext;
    public GameModeType gameModeType;

    /// <summary>0 is a screen's main layer. On the quick match 1 are the rosters, 2 the match settings, 3 the team lists.</summary>
    public int modeLayer;
    public bool isTeamSelection;

    /// <summary>He has bought a kit since he left for the shop. His team wears it when he comes back.</summary>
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

    /// <summary>Forgets the place within a screen, not the screen.</summary>
    public void Default()
    {
        id = 0;
        modeLayer = 0;
        isTeamSelection = false;
    }
}
