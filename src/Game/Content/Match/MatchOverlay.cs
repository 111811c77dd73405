using Engine.Interface;

namespace Strikora.Content;

/// <summary>Everything that lies over the pitch during a match.</summary>
static class MatchOverlay
{
    /// <summary>The clock, the meter and the bars count in units of a smaller picture.</summary>
    public const float Unit = 1.5f;

    public static void Build(Game game)
    {
        var top = ScoreLayout.BuildCanvas();
        game.horneUi = top;
        game.uiGameScore = ScoreLayout.BuildScore(top);
        game.uiGameTime = ScoreLayout.BuildClock(top);
        ScoreLayout.AddPauseButton(top, game.PauseClicked);
        ScoreLayout.AddViewButton(top, game.ChangeViewClicked);

        game.tapToPlayUi = PromptLayout.Build("Tap to play", "tap_play");
        game.tapToContinueUi = PromptLayout.Build("Tap to continue", "tap_continue");
        game.pratciseBubbleFocus = new Element(Place.Middle(0, 510, 0, 0));
        game.fieldOverlay = FieldBoardsLayout.Build();
        game.goalScorerUi = GoalBannerLayout.Build();

        game.playerSelector = PlayerMarksLayout.BuildOwnMark();
        game.enemyPlayerSelector = PlayerMarksLayout.BuildOpponentMark();
        game.playerSelector.hornyPanel = ScoreLayout.AddTopRow(top);
        game.enemyPlayerSelector.hornyPanel = game.playerSelector.hornyPanel;
        game.powerBooster = PlayerMarksLayout.BuildPowerMeter();
        game.playerNames = PlayerMarksLayout.BuildNames();

        game.uiGameResultWindow = MatchResultLayout.Build(game);
        game.pauseMenu = game.uiGameResultWindow.Object.Add<PauseWindow>();
        game.transitionScreen = WipeLayout.Build();
    }
}
