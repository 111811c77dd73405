/*
 * Opens a real match, kicks off and then questions its objects directly: teams, ball, player
 * controller, stick, statistics and score. The constructor does this anew for each test, because
 * xUnit creates an instance per test, so a test may move the ball or change the score without
 * affecting the next. Dispose closes the match.
 */
using Engine.Drawing;

namespace Strikora.Tests.Match;

/// <summary>What a match tells about its teams, ball, controls and statistics.</summary>
public sealed class MatchInformationTests : IDisposable
{
    readonly RealMatch game = new();

    public MatchInformationTests() => game.ChooseMatch().Open().KickOff();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Looked up at each use rather than stored, so it follows the team's current choice of
    /// kick-off player.
    /// </summary>
    SoccerPlayer Striker => game.UserTeam.GetKickoffPlayer()!;

    [Fact]
    public void A_team_knows_its_players_its_ball_and_its_formation_lines()
    {
        var team = game.UserTeam;
        Striker.GiveBall(game.Ball);
        Assert.Equal((true, false), (team.HasBall, game.OpponentTeam.HasBall));
        Assert.Same(Striker, game.Match.GetPlayerByID(Striker.ID));
        Assert.False(team.GetRandomPlayer(skipPlayer: Striker, includeGoalkeeper: false)!.IsGoalkeeper);
        Assert.InRange(team.OffsideLineX, 0, game.Match.RegionFactory!.NumRegionsX);
        Assert.NotEqual(
            team.GetFormationLowerY(Striker, isDefending: true),
            team.GetFormationUpperY(Striker, isDefending: true)
        );
        var keeper = team.GetPlayer(0);
        // Setting the goalkeeper who already holds slot 0 must leave him there.
        team.SetBrankar(keeper);
        Assert.Same(keeper, team.GetPlayer(0));
    }

    [Fact]
    public void The_ball_knows_its_region_and_whether_it_is_in_the_air()
    {
        var grid = game.Match.RegionFactory!;
        // The ball is released first, so that no owner holds it when it is placed by hand.
        game.Ball.Owner?.GiveBall(null);
        game.Ball.SetPosition(new(0, 10, 0), false);
        Assert.True(game.Ball.IsInAir);
        Assert.True(game.Ball.Radius > 0);
        // A ball above the centre of the pitch belongs to the middle region; height plays no part
        // in the index.
        Assert.Equal(grid.Count / 2, game.Ball.PositionToIndex);
    }

    [Fact]
    public void A_standing_player_counts_as_neither_tackling_nor_throwing_in()
    {
        var controller = (NewPlayerController)Striker.Controller;
        Assert.False(controller.IsTackling || controller.IsInThrowinFull || Striker.ShouldBeTackling);
        Assert.True(Striker.CanBeSlided);
        controller.ToggleForcedStrafing = true;
        controller.PlayUpperBodyAnim(animId: 1);
        controller.StopCharacterAfter(force: true);
        // The strafing setting has to survive both the animation and the forced stop.
        Assert.True(controller.ToggleForcedStrafing);
        Assert.False(controller.IsWalking);
    }

    [Fact]
    public void The_controls_tell_where_the_stick_points()
    {
        var controls = game.Match.Controls;
        controls.ResetShootMaxPower();
        controls.Joystick.SetInputManager(controls);
        game.Controls.TiltStick(0, 1);
        // The reading is awaited rather than checked at once, as it need not reach full tilt in
        // the first frame.
        game.WaitUntil(() => controls.GetY() > .9f, timeoutSeconds: 5);
        Assert.Equal(0, controls.GetX(), .01f);
        game.Controls.TiltStick(0, 0);
        game.RunFrames(5);
        Assert.False(controls.Joystick.IsJoystickEvent());
    }

    [Fact]
    public void A_tackle_line_ends_at_its_target()
    {
        var holder = new SceneObject("line");
        var line = holder.Add(new TackleLine { line = holder.Add<LineRenderer>() });
        line.Setup(from: game.Ball.Transform, to: Striker.Transform);
        Assert.Equal(Striker.Position, line.GetEndPosion());
    }

    [Fact]
    public void Statistics_can_be_cleared()
    {
        var home = GameStats.Instance!.Stats(TeamSide.Home);
        home.Posession(seconds: 3);
        GameStats.Instance.Clear();
        // The same object is read before and after clearing: its possession falls from 3 seconds
        // to 0, but it keeps its side.
        Assert.Equal((TeamSide.Home, 0f), (home.Side, home.GetPossessionTotal));

        var scorers = new MatchStats();
        scorers.AddGoal(playerId: 1);
        scorers.Clear();
        Assert.Equal(0, scorers.GetGoals(playerId: 1));
    }

    [Fact]
    public void A_shoot_out_has_five_kicks_for_each_team()
    {
        for (int kick = 0; kick < 5; kick++)
        {
            // Checked before each round, so the limit must not be reported after four kicks each,
            // nor once the score is beyond catching up, as at 3-0 after three rounds. Missed kicks
            // count as attempts too.
            Assert.False(game.Score.IsMaxPenaltyAttempts);
            game.Score.HomePenalties.AddAttempt(success: true);
            game.Score.AwayPenalties.AddAttempt(success: false);
        }
        Assert.True(game.Score.IsMaxPenaltyAttempts);
    }

    [Fact]
    public void Play_goes_on_after_a_free_kick_and_after_a_notice_of_low_memory()
    {
        // The player who takes the kick is set before the free kick starts.
        game.Match.GoalKicks.KtoRozohrava = Striker;
        game.Match.SetPieces.FreeKickStart();
        World.ReportLowMemory();
        // Reported twice to show that a repeated notice does not interrupt play either.
        World.ReportLowMemory();
        game.RunFrames(30);
        Assert.Equal((GameState.Match, true), (game.Match.State, game.Match.IsPlaying));
        Assert.False(game.Match.CanShootFreeKick || game.Match.canFinishBrankarKickin);
    }
}
