using Engine.Drawing;

namespace Strikora.Tests.Match;

/// <summary>Whether the user can see the ball and the controlled player.</summary>
public sealed class VisibilityTests : IDisposable
{
    readonly RealMatch game = new RealMatch().ChooseMatch().Open().KickOff();

    public void Dispose() => game.Dispose();

    SoccerPlayer ControlledPlayer => (SoccerPlayer)game.Match.ControlledPlayer!;

    static bool IsVisible(Vector3 place) => Camera.Main!.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1 };

    [Theory, InlineData(false), InlineData(true)]
    public void Control_moves_from_a_player_off_the_screen_to_a_defender_when_opponents_attack(bool chases)
    {
        int home = game.UserTeam.FieldSide == FieldSide.Left ? -1 : 1;
        var carrier = game.OpponentTeam.GetPlayer(10)!;
        var unseen = game.UserTeam.GetPlayer(10)!;
        carrier.SetPosition(new(home * 30, 0, 0), true);
        carrier.GiveBall(game.Ball);
        game.Match.SwitchControlledPlayer(unseen, ignoreTimer: true, force: true);
        game.RunFrames(30);
        unseen.SetPosition(new(-home * 80, 0, 30), true);
        if (chases)
        {
            game.Controls.Press("Shoot");
        }
        game.RunFrames(45);
        Assert.Same(unseen, ControlledPlayer);
        game.WaitUntil(() => ControlledPlayer != unseen, .5f);
        game.RunFrames(2);
        Assert.True(IsVisible(ControlledPlayer.Position));
        Assert.InRange(Vector3.Distance(ControlledPlayer.Position, game.Ball.Position), 0, 30);
        Assert.Equal(chases, ControlledPlayer.IsFocusing);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void The_ball_stays_visible_during_a_corner_from_the_far_side(int seed)
    {
        MatchSituations.CauseCorner(game.Match, game.OpponentTeam, isAtUpperLine: true);
        game.WaitUntil(() => game.Match.State == GameState.Corner);
        GameRandom.Seed(seed);
        game.WaitUntil(() => game.Match.State == GameState.Match);
        for (int frame = 0; !game.Ball.HasOwner && !game.Ball.CanBeFocused; frame++)
        {
            Assert.True(IsVisible(game.Ball.Position), $"Frame {frame}: {game.Ball.Position}");
            game.RunFrames();
        }
    }

    /// <summary>A throw straight ahead would land in front of the team's own goal.</summary>
    [Theory, InlineData(true, true), InlineData(true, false), InlineData(false, true), InlineData(false, false)]
    public void A_throw_in_beside_one_s_own_goal_reaches_a_team_mate(bool isUsersTeam, bool top)
    {
        var team = isUsersTeam ? game.UserTeam : game.OpponentTeam;
        int home = team.FieldSide == FieldSide.Left ? -1 : 1;
        MatchSituations.CauseThrowIn(game.Match, team, top, x: home * 95);
        game.WaitUntil(() => game.Match.IsThrowIn && game.Ball.HasOwner);
        var thrower = game.Ball.Owner;
        Assert.True(!isUsersTeam || IsVisible(thrower!.Position));
        game.TakeSetPiece();
        game.WaitUntil(() => game.Ball.HasOwner, 5);
        Assert.Equal(team, game.Ball.Owner!.ParentTeam);
        Assert.NotEqual(thrower, game.Ball.Owner);
    }
}
