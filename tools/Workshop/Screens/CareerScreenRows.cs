/*
 * Drives a GameDriver to one screen of the career, its celebrations or its trophy room and stops
 * there, one method for each screen name. Longer routes call a shorter one first, so a change to
 * TeamSelection or FirstDrill also moves the screens that continue from it. Where a route needs
 * earlier progress, it writes the saved state before the menu or the career opens. OpenAt leads to
 * a stop on the career map; Celebrate calls an overlay directly on the opened menu, without
 * playing the match that would lead to it.
 */
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The career map, the choice of team and kit, the celebrations and the trophy room.</summary>
static class CareerScreenRows
{
    /// <summary>
    /// Goes to OpenAt as both the last stop won and the stop pressed. It has to be a stop with a
    /// trophy, because RewardWaits presses the claim button there and Reward reveals the trophy.
    /// </summary>
    const int FirstTrophy = 5;

    [Screen("career-at-first")]
    static void AtFirst(GameDriver game) => game.OpenCareer();

    [Screen("career-team-selection")]
    static void TeamSelection(GameDriver game)
    {
        AtFirst(game);
        game.Press("season_choose");
    }

    [Screen("career-first-drill")]
    static void FirstDrill(GameDriver game)
    {
        TeamSelection(game);
        // The same label as in TeamSelection, pressed a second time: the first press reaches the
        // choice of team, and this one accepts whichever team is offered, as nothing is selected
        // in between.
        game.Press("season_choose");
        game.Until("pratcise_play");
        game.Settle();
    }

    [Screen("career-begun-at-home")]
    static void BegunAtHome(GameDriver game)
    {
        FirstDrill(game);
        game.Restart();
    }

    [Screen("career-friendly")]
    static void Friendly(GameDriver game)
    {
        FirstDrill(game);
        game.Press("career_52_label");
    }

    [Screen("career-kit")]
    static void Kit(GameDriver game)
    {
        FirstDrill(game);
        game.Press("kit");
    }

    [Screen("career-kit-locked")]
    static void LockedKit(GameDriver game)
    {
        Kit(game);
        // Read once before the first press, so that both presses go to the same element. The route
        // counts on the second one to bring up the way to the shop.
        var kits = game.Menu.chooseKitWindow.canvas.Main!;
        game.Press(kits);
        game.Press(kits);
        game.Until("label_toshop");
    }

    [Screen("career-trophy-waits")]
    static void TrophyWaits(GameDriver game) => OpenAt(game, FirstTrophy);

    [Screen("career-locked-special")]
    static void LockedSpecial(GameDriver game)
    {
        OpenAt(game, 10);
        // OpenAt has already pressed stop 10, the last one won. Stop 29 lies far beyond it and is
        // still locked; LockedLevel does the same with 13, and FinishedLevel goes back to 2.
        game.PressStop(29);
    }

    [Screen("career-locked-level")]
    static void LockedLevel(GameDriver game)
    {
        OpenAt(game, 10);
        game.PressStop(13);
    }

    [Screen("career-finished-level")]
    static void FinishedLevel(GameDriver game)
    {
        OpenAt(game, 10);
        game.PressStop(2);
    }

    [Screen("career-locks-at-home")]
    static void LocksAtHome(GameDriver game)
    {
        game.OpenMenu();
        game.Press(game.Menu.mainButtonsWindow.unlockableButtons[^1].button);
    }

    [Screen("career-reward-waits")]
    static void RewardWaits(GameDriver game)
    {
        TrophyWaits(game);
        game.Press("mainmenu_reward_claim");
        game.Until("tap_continue");
    }

    [Screen("career-reward")]
    static void Reward(GameDriver game)
    {
        TrophyWaits(game);
        game.RevealTrophy();
    }

    [Screen("career-reward-unlocks")]
    static void LastReward(GameDriver game)
    {
        // Takes the stop from the game's own constant, so the route follows if the last trophy
        // moves.
        OpenAt(game, Core.BasicsLastTrophyNodeId);
        game.RevealTrophy();
    }

    [Screen("career-complete")]
    static void Complete(GameDriver game)
    {
        LastReward(game);
        game.Press("label_continue");
        // Waiting for this text first keeps the last wait from being met by the "label_continue"
        // button that was just pressed.
        game.Until("career_won");
        game.AwaitBanners();
        game.Until("label_continue");
    }

    [Screen("career-level-up")]
    static void LevelUp(GameDriver game) => Celebrate(game, menu => menu.LevelUp(1, 2));

    [Screen("career-overlay-division-up")]
    static void DivisionUp(GameDriver game) =>
        Celebrate(game, menu => menu.DivisionUp(true, 2, 3, doubleRewards: true));

    [Screen("career-overlay-cup-updated")]
    static void CupUpdated(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeLoCQualify, eventUpdate: true));

    [Screen("career-overlay-cup-won")]
    static void CupWon(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeLoCPlayoff, eventUpdate: false));

    [Screen("career-overlay-copa-updated")]
    static void CopaUpdated(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeCopaQualify, eventUpdate: true));

    /// <summary>
    /// Differs from CopaUpdated only in eventUpdate: the same competition type gives the overlay of
    /// an update with true and this one with false.
    /// </summary>
    [Screen("career-overlay-copa-open")]
    static void CopaOpen(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeCopaQualify, eventUpdate: false));

    [Screen("career-overlay-copa-won")]
    static void CopaWon(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeCopaPlayoff, eventUpdate: false));

    [Screen("career-overlay-euro-won")]
    static void EuroWon(GameDriver game) =>
        Celebrate(game, menu => menu.CupFinished(Core.TypeEuroPlayoff, eventUpdate: false));

    [Screen("career-overlay-tournament-won")]
    static void TournamentWon(GameDriver game)
    {
        // Must be written before Celebrate opens the menu. TournamentOver makes the same
        // CupFinished call, so what tells a victory from a defeat is this save: 7 legs won here, 2
        // legs and knockedOut there.
        SavedCompetitions.Tournament(SavedCompetitions.LongestNamedTeam(GameModeType.Tournament), legsWon: 7);
        Celebrate(game, menu => menu.CupFinished(Core.TypeTournament, eventUpdate: false));
    }

    [Screen("career-overlay-tournament-over")]
    static void TournamentOver(GameDriver game)
    {
        int nation = SavedCompetitions.LongestNamedTeam(GameModeType.Tournament);
        SavedCompetitions.Tournament(nation, legsWon: 2, knockedOut: true);
        Celebrate(game, menu => menu.CupFinished(Core.TypeTournament, eventUpdate: false));
    }

    [Screen("career-overlay-season-over")]
    static void SeasonOver(GameDriver game)
    {
        NewSeason.Begin(17);
        // The selected team must be the one whose season was just begun, hence 17 in both calls;
        // TeamRecord keeps to the same rule.
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, 17);
        Celebrate(game, menu => menu.CupFinished(Core.TypeSeason, eventUpdate: false));
    }

    [Screen("career-team-record")]
    static void TeamRecord(GameDriver game)
    {
        SavedGames.FinishCareer();
        NewSeason.Begin(17);
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, 17);
        game.OpenMenu();
        game.Menu.SeasonClicked(level: false, audio: false);
        game.Settle();
    }

    [Screen("career-trophies-to-claim")]
    static void TrophiesToClaim(GameDriver game)
    {
        SavedGames.WinCareerUpTo(25);
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("mainmenu_reward_claim");
    }

    [Screen("career-trophies-challenges")]
    static void TrophiesOfChallenges(GameDriver game)
    {
        // Writes no progress first, so the trophy room shows the state that the driver started
        // with.
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("gamemode_challenges");
    }

    [Screen("career-trophies-cups")]
    static void TrophiesOfCups(GameDriver game)
    {
        PreparedState.Write("champion");
        game.OpenMenu();
        game.Press("home_trophies");
        game.Press("label_events");
        game.Settle();
    }

    /// <summary>
    /// Wins the career up to a stop and then presses that same stop, so 5 opens the map with the
    /// panel of stop 5. The save comes first because the map is opened from it.
    /// </summary>
    static void OpenAt(GameDriver game, int stop)
    {
        SavedGames.WinCareerUpTo(stop);
        game.OpenCareer();
        game.PressStop(stop);
    }

    /// <summary>
    /// Takes the overlay as a delegate because the menu it is called on exists only after OpenMenu.
    /// An overlay passed here has to offer "label_continue", or the wait for it isn't met.
    /// </summary>
    static void Celebrate(GameDriver game, Action<MainMenu> show)
    {
        game.OpenMenu();
        show(game.Menu);
        game.Until("label_continue");
        game.Settle();
    }
}
