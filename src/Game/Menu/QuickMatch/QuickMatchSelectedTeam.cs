using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The chosen team with its crest and strength.</summary>
public sealed class QuickMatchSelectedTeam : Component
{
    public required Label overall;
    public required Label teamName;
    public Label? group;
    public required Image logo;

    /// <summary>The shadow ("tien") below a nation's round flag.</summary>
    public required Element tienLogo;
    public MainMenu? mainMenu;

    const float CountAnimationSpeed = 4;
    const float LargeFontSize = 52;
    const float SmallFontSize = 38;

    /// <summary>Number of letters above which a name needs two lines.</summary>
    const int MaxLettersInLine = 13;

    TeamDefinition? _teamDefinition;
    int currentOverall;
    int newOverall;
    int tmpOverall;
    bool overallAnimation;
    float timer;

    public void Setup(TeamDefinition teamDef)
    {
        _teamDefinition = teamDef;
        UpdateTexts();
        logo.Sprite = mainMenu?.TeamLogoDatabase?.GetLogo(teamDef.ID)?.SmallLogo is { } crest
            ? new Sprite(crest.Key)
            : null;
        tienLogo.Shown = teamDef.Type == TeamType.Nation;
        SetScoreAnimation(teamDef.Stats.Overall);
    }

    void UpdateTexts()
    {
        if (_teamDefinition is not { } team)
        {
            return;
        }
        teamName.Text = team.Name.ToUpperInvariant();
        bool isLong = teamName.Text.Length > MaxLettersInLine;
        teamName.Paragraph.FontSize = isLong ? SmallFontSize : LargeFontSize;
        teamName.MaxLines = isLong ? 2 : 1;
        group?.Text = team.GetTypeName().ToUpperInvariant();
    }

    public void SetScoreAnimation(int newScore)
    {
        currentOverall = tmpOverall;
        newOverall = newScore;
        timer = 0;
        overallAnimation = true;
        overall.Text = tmpOverall.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnEnabled() => Loc.LanguageChanged += UpdateTexts;

    protected override void OnDisabled() => Loc.LanguageChanged -= UpdateTexts;

    protected override void OnUpdate()
    {
        if (!overallAnimation)
        {
            return;
        }
        timer += CountAnimationSpeed * Time.Delta;
        overallAnimation = timer < 1;
        tmpOverall = overallAnimation ? (int)Maths.Lerp(currentOverall, newOverall, timer) : newOverall;
        overall.Text = tmpOverall.ToString(CultureInfo.InvariantCulture);
    }
}
