using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Stage;

/// <summary>Plays the season or the tournament, again and again until it is won.</summary>
sealed class CompetitionChapter(Visitor visitor, GameModeType mode)
{
    const int MatchesBetweenRestarts = 5;

    int played;

    FixtureScreen Screen => visitor.Menu.GetModeByType<FixtureScreen>(mode)!;

    public void Win()
    {
        visitor.Enter(mode);
        visitor.ChooseTeam();
        for (int tries = 0; !Play(mayGiveUp: tries > 0 && mode == GameModeType.Season); tries++)
        {
            visitor.CountFailure($"{mode}", isWholeCompetition: true);
            visitor.Press("label_startnew");
            visitor.Press("label_yes");
            visitor.ChooseTeam();
        }
    }

    /// <summary>Plays the competition to its end. Returns true if it is won.</summary>
    bool Play(bool mayGiveUp)
    {
        int setbacksOverWins = 0;
        while (Screen.Result == null)
        {
            if (mayGiveUp && setbacksOverWins > 0)
            {
                visitor.Inspector.Tell($"gives up the {mode}");
                return false;
            }
            visitor.WaitForEnergy(Core.MatchEnergyCost);
            visitor.Press("pratcise_play");
            setbacksOverWins += visitor.PlayPreviewedMatch($"{mode}") ? -1 : 1;
            if (++played % MatchesBetweenRestarts == 0 && Screen.Result == null)
            {
                Restart();
            }
        }
        visitor.Read($"{mode}-{(Screen.Result.IsWon ? "won" : "lost")}");
        return Screen.Result.IsWon;
    }

    /// <summary>Restarts the game, alternately during a match and in the menu.</summary>
    void Restart()
    {
        if (played / MatchesBetweenRestarts % 2 == 1 && !visitor.LeavesGameOpen)
        {
            visitor.WaitForEnergy(Core.MatchEnergyCost);
            visitor.Press("pratcise_play");
            visitor.PassPreview();
            visitor.RestartInPlay();
        }
        else
        {
            visitor.RestartGame();
        }
        visitor.Enter(mode);
        visitor.Press("label_continue");
        visitor.Read($"{mode}-running");
    }
}
