using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

/// <summary>The popup that explains the table of the season, or the team's record.</summary>
public sealed class HelpWindow : GameWindow
{
    /// <summary>Height that the panel needs above and below a help page.</summary>
    const float HeightAroundPage = 190;

    IHelpWindowClient? _client;
    public required StateMachine animator;
    public required Label[] confirmTexts;
    public required Image[] confirmImages;
    public required Element panel;
    public required Element seasonGroup;
    public required Element userProfileGroup;
    bool isUp;

    public bool IsUp => isUp;

    protected override void OnStart() => ChangeHelpColors(Colours.Career);

    /// <summary>Changes the colour of all texts and images. Each keeps its own opacity.</summary>
    public void ChangeHelpColors(Colour color)
    {
        foreach (var text in confirmTexts)
        {
            text.Colour = color with { A = text.Colour.A };
        }
        foreach (var image in confirmImages)
        {
            image.Colour = color with { A = image.Colour.A };
        }
    }

    public void Setup(IHelpWindowClient client, HelpWindowContext context)
    {
        _client = client;
        if (context == HelpWindowContext.Season)
        {
            seasonGroup.Shown = true;
        }
        if (context is HelpWindowContext.UserProfileSeason or HelpWindowContext.UserProfileTournament)
        {
            userProfileGroup.Shown = true;
        }
        var page = seasonGroup.Shown ? seasonGroup : userProfileGroup;
        panel.Place = panel.Place with { Size = new(panel.Size.X, page.Size.Y + HeightAroundPage) };
        animator.Set("show");
        isUp = true;
        AudioManager.PlayClick();
    }

    public void Cancel()
    {
        if (!isUp)
        {
            return;
        }
        animator.Set("hide");
        isUp = false;
        AudioManager.PlayClick();
    }

    public void HideFinished()
    {
        seasonGroup.Shown = false;
        userProfileGroup.Shown = false;
        var client = _client;
        _client = null;
        client?.DialogHelpPopupHideCallback();
    }
}
