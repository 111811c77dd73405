using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Stage;

/// <summary>Plays the season or the tournament, again and again until it is won.</summary>
sealed class CompetitionChapter(PlaythroughBot bot, GameModeType mode)
{
    const int MatchesBetweenRestarts = 5;

    int playedMatches;

    FixtureScreen Screen => bot.Menu.GetModeByType<FixtureScreen>(mode)!;

    public void WinCompetition()
    {
        bot.EnterMode(mode);
        bot.ChooseTeam();
        for (int tries = 0; !Play(mayGiveUp: tries > 0 && mode == GameModeType.Season); tries++)
        {
            bot.CountFailure($"{mode}", isWholeCompetition: true);
            bot.Press("label_startnew");
            bot.Press("label_yes");
            bot.ChooseTeam();
        }
    }

    /// <summary>
    /// Plays the competition to its end, or with `mayGiveUp` until fewer than half of the matches are won. Returns true if
    /// it is won.
    /// </summary>
    bool Play(bool mayGiveUp)
    {
        int setbacksOverWins = 0;
        while (Screen.Result == null)
        {
            if (mayGiveUp && setbacksOverWins > 0)
            {
                bot.Inspector.Report($"gives up the {mode}");
                return false;
            }
            bot.WaitForEnergy(Core.MatchEnergyCost);
            bot.Press("pratcise_play");
            setbacksOverWins += bot.PlayPreviewedMatch($"{mode}") ? -1 : 1;
            if (++playedMatches % MatchesBetweenRestarts == 0 && Screen.Result == null)
            {
                Restart();
            }
        }
        bot.StayOnScreen($"{mode}-{(Screen.Result.IsWon ? "won" : "lost")}");
        return Screen.Result.IsWon;
    }

    /// <summary>Restarts the game, alternately during a match and in the menu.</summary>
    void Restart()
    {
        if (playedMatches / MatchesBetweenRestarts % 2 == 1 && !bot.NeverRestarts)
        {
            bot.WaitForEnergy(Core.MatchEnergyCost);
            bot.Press("pratcise_play");
            bot.LeavePreview();
            bot.RestartInPlay();
        }
        else
        {
            bot.RestartGame();
        }
        bot.EnterMode(mode);
        bot.Press("label_continue");
        bot.StayOnScreen($"{mode}-running");
    }
}
