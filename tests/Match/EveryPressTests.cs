namespace Strikora.Tests.Match;

/// <summary>
/// What happens first after a button is tapped or held, in every situation of a match and at two frame rates.
/// </summary>
[Trait("Share", "plays")]
public sealed class EveryPressTests : IDisposable
{
    // "he" is the player whom the user controls, "-" means that nothing should happen, and an empty cell isn't tested.
    const string ExpectedActions = """
                                                           | Pass   | held   | Shoot | held  | Special | held
        he stands with the ball                            | pass   | pass   | shot  | shot  | trick   | sprint
        he runs with the ball                              | pass   | pass   | shot  | shot  | trick   | sprint
        he sprints with the ball                           | pass   | pass   | shot  | shot  | trick   | sprint
        he turns round with the ball                       | pass   | pass   | shot  | shot  | trick   | sprint
        an opponent stands beside him                      | pass   |        | shot  |       | trick   | sprint
        he is in a trick                                   | pass   | pass   | shot  | shot  | -       | sprint
        he has just ended a trick                          | pass   | pass   | shot  | shot  | -       | sprint
        he has just received the ball                      | pass   | pass   | shot  | shot  | trick   | sprint
        he has just won the ball                           | pass   | pass   | -     | shot  | trick   | sprint
        he has just won the ball near the goal             | pass   | pass   | shot  | shot  | trick   | sprint
        a rolling ball is about to reach him               | pass   | pass   | chase | chase | -       | sprint
        a rolling ball is about to reach him near the goal | pass   | pass   | shot  | shot  | -       | sprint
        a high ball is about to reach him                  | pass   | pass   | shot  | shot  | -       | sprint
        a high ball is about to reach him near the goal    | pass   | pass   | shot  | shot  | -       | sprint
        a high ball is on its way to him                   | pass   | pass   | shot  | -     | -       | sprint
        a high ball is on its way to him near the goal     | pass   | pass   | shot  | shot  | -       | sprint
        he is passing                                      | -      | -      | shot  | chase | -       | 
        he is shooting                                     |        | switch | -     | -     | -       | sprint
        the ball lies beside him                           | switch | switch | chase | chase | -       | sprint
        an opponent has the ball beside him                | switch | switch | chase | chase | slide   | sprint
        an opponent has the ball far away                  | switch | switch | chase | chase | slide   | sprint
        he slides                                          | switch | switch | -     | chase | -       | sprint
        he has been tackled                                | switch | switch |       |       | -       |
        their keeper holds the ball                        | switch | switch | -     | -     | slide   | sprint
        our keeper has just caught the ball                | pass   | pass   | shot  | shot  | -       | -
        his pass is on its way to a team-mate              | pass   | pass   | shot  | chase | -       | 
        his pass has just been intercepted                 | switch | switch | chase | chase | slide   | sprint
        he has just been chosen                            | switch | switch | chase | chase | slide   | sprint
        he has got up after a fall                         | switch | switch | chase | chase | slide   | sprint
        a cleared ball is high in the air                  | switch | switch | -     | -     | -       | sprint
        the match goes on after a pause                    | pass   | pass   | shot  | shot  | trick   | sprint
        we have just kicked off                            | pass   | pass   |       | -     | -       | sprint
        they are about to kick off                         | -      | -      | -     | chase | -       | sprint
        they get a corner                                  |        |        |       |       |         | sprint
        they get a throw-in                                |        |        |       | chase |         | sprint
        we get a corner                                    |        | -      |       | shot  |         | -
        we get a goal kick                                 |        | -      |       | shot  |         | -
        we get a throw-in                                  |        | -      |       | shot  |         | -
        """;

    static readonly (string Button, bool IsHeld)[] presses =
    [
        ("Pass", false),
        ("Pass", true),
        ("Shoot", false),
        ("Shoot", true),
        ("Special", false),
        ("Special", true),
    ];

    /// <summary>Distance in units within which a player gets the ball.</summary>
    const float ReachDistance = 2.5f;

    readonly RealMatch game = new RealMatch().ChooseMatch().Open().KickOff();
    readonly SoccerPlayer userPlayer;
    readonly SoccerPlayer mate;
    readonly SoccerPlayer opponent;

    public EveryPressTests()
    {
        userPlayer = game.UserTeam.GetPlayer(10)!;
        mate = game.UserTeam.GetPlayer(9)!;
        opponent = game.OpponentTeam.GetPlayer(10)!;
        game.Match.UIGameTime.halfTimeExtra = int.MaxValue / 2;
        game.RunFrames(30); // waits until the ball has left the foot at the kick-off
    }

    public void Dispose() => game.Dispose();

    [Theory, InlineData(60), InlineData(30)]
    public void Every_button_press_has_the_expected_effect(int rate)
    {
        var wrong = new List<string>();
        foreach (string row in ExpectedActions.Split('\n')[1..])
        {
            string[] cells = [.. row.Split('|').Select(cell => cell.Trim())];
            for (int i = 0; i < presses.Length; i++)
            {
                if (cells[i + 1] == "")
                {
                    continue;
                }
                SetUpSituation(cells[0]);
                var (what, after) = PressAndObserve(presses[i].Button, presses[i].IsHeld, rate);
                if (what != cells[i + 1])
                {
                    wrong.Add($"{cells[0]}, {presses[i]}: \"{what}\" after {after:0.00} s, not \"{cells[i + 1]}\"");
                }
            }
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void A_shot_held_while_waiting_for_a_cross_is_taken_when_the_ball_arrives()
    {
        ResetPlay(nearGoal: true, withAllPlayers: false);
        mate.SetPosition(userPlayer.Position with { Z = 40 }, true);
        PassToUserPlayer(.8f);
        game.Controls.Press("Shoot");
        game.WaitUntil(() => SecondsUntilBallArrives < .2f, 3);
        game.Controls.Release("Shoot");
        game.WaitUntil(() => userPlayer.State == PlayerState.Shooting, .5f);
    }

    /// <summary>
    /// Puts the user's player in the centre or near the goal, with all players on the pitch or only the goalkeepers, one
    /// team-mate and one opponent.
    /// </summary>
    void ResetPlay(bool nearGoal, bool withAllPlayers)
    {
        game.Controls.ReleaseAll();
        if (IsSetPiece)
        {
            game.TakeSetPiece();
        }
        game.Ball.Owner?.GiveBall(null);
        foreach (var player in game.UserTeam.Players.Concat(game.OpponentTeam.Players))
        {
            player!.StopAll(force: true);
            player.ResetPosition();
            player.Object.SetActive(
                withAllPlayers || player.IsGoalkeeper || player == userPlayer || player == mate || player == opponent
            );
        }
        userPlayer.SetPosition(new(nearGoal ? 70 : 0, 0, 0), true);
        userPlayer.Controller.StandStill(90);
        mate.SetPosition(userPlayer.Position + new Vector3(-25, 0, -20), true);
        opponent.SetPosition(new(-80, 0, 40), true);
        game.Ball.Stop();
        game.Ball.SetPosition(new(0, 0, 20), true);
        game.Match.SwitchControlledPlayer(userPlayer, ignoreTimer: true, force: true);
        game.RunFrames(70);
    }

    void SetUpSituation(string situation)
    {
        ResetPlay(
            nearGoal: situation.Contains("near the goal"),
            withAllPlayers: situation.Contains("get a ") || situation.Contains(" kick")
        );
        switch (situation.Replace(" near the goal", ""))
        {
            case "he stands with the ball":
                GiveBallTo(userPlayer, .5f);
                break;
            case "he runs with the ball":
                GiveBallTo(userPlayer, .5f);
                RunWithStick(1, .5f);
                break;
            case "he sprints with the ball":
                GiveBallTo(userPlayer, .5f);
                game.Controls.Press("Special");
                RunWithStick(1, 1);
                game.Controls.Release("Special");
                game.RunFrames(2);
                break;
            case "he turns round with the ball":
                GiveBallTo(userPlayer, .5f);
                RunWithStick(1, .6f);
                RunWithStick(-1, .15f);
                break;
            case "an opponent stands beside him":
                GiveBallTo(userPlayer, .5f);
                opponent.SetPosition(userPlayer.Position + new Vector3(2, 0, 3), true);
                break;
            case "he is in a trick":
                GiveBallTo(userPlayer, .5f);
                userPlayer.SpecialMove();
                game.RunFrames(10);
                break;
            case "he has just ended a trick":
                GiveBallTo(userPlayer, .5f);
                userPlayer.SpecialMove();
                game.WaitUntil(() => !userPlayer.Controller.IsSpecialMove, 3);
                break;
            case "he has just received the ball":
                PassToUserPlayer(.3f);
                game.WaitUntil(() => userPlayer.HasBall, 3);
                game.RunFrames(6);
                break;
            case "he has just won the ball":
                GiveBallTo(opponent, .5f);
                opponent.GiveBall(null);
                GiveBallTo(userPlayer, .1f);
                break;
            case "a rolling ball is about to reach him":
                PassToUserPlayer(.3f);
                game.WaitUntil(() => game.Ball.CanBeFocused && SecondsUntilBallArrives < .2f, 3);
                break;
            case "a high ball is about to reach him":
                PassToUserPlayer(.8f);
                game.WaitUntil(() => SecondsUntilBallArrives < .2f, 3);
                Assert.False(game.Ball.CanBeFocused);
                break;
            case "a high ball is on its way to him":
                mate.SetPosition(userPlayer.Position + new Vector3(-18, 0, -12), true);
                PassToUserPlayer(.7f);
                break;
            case "he is passing":
                PassToMate(16, -8);
                game.RunFrames(5);
                break;
            case "he is shooting":
                GiveBallTo(userPlayer, .5f);
                userPlayer.SetShotPower(.6f);
                userPlayer.ShootBall(new Vector3(60, 0, 0));
                game.RunFrames(5);
                break;
            case "the ball lies beside him":
                game.Ball.SetPosition(userPlayer.Position + new Vector3(6, 0, 3), true);
                break;
            case "an opponent has the ball beside him":
                GiveBallToOpponent(8, 3, .05f);
                break;
            case "an opponent has the ball far away":
                GiveBallToOpponent(-40, 20, .5f);
                break;
            case "he slides":
                GiveBallToOpponent(-40, 20, .1f);
                userPlayer.TacklePlayer(slide: true);
                game.RunFrames(10);
                break;
            case "he has been tackled":
                LetOpponentTackleUserPlayer();
                game.RunFrames(6);
                break;
            case "their keeper holds the ball":
                game.OpponentTeam.Brankar!.GiveBall(game.Ball, true, true, false);
                game.RunFrames(10);
                break;
            case "our keeper has just caught the ball":
                game.UserTeam.Brankar!.GiveBall(game.Ball, true, true, true);
                game.RunFrames(6);
                break;
            case "his pass is on its way to a team-mate":
                PassToMate(21, -8);
                game.WaitUntil(() => game.Match.ControlledPlayer == mate, 1);
                game.RunFrames(2);
                break;
            case "his pass has just been intercepted":
                PassToMate(30, -10);
                opponent.SetPosition(userPlayer.Position + new Vector3(15, 0, -5), true);
                game.WaitUntil(() => game.Match.ControlledPlayer == mate, 1);
                game.RunFrames(6);
                opponent.GiveBall(game.Ball);
                game.RunFrames(2);
                break;
            case "he has just been chosen":
                GiveBallToOpponent(-15, 5, .1f);
                game.Hold("Pass", 3);
                game.RunFrames(2);
                break;
            case "a cleared ball is high in the air":
                GiveBallToOpponent(35, 10, .1f);
                opponent.GiveBall(null);
                game.Ball.PassTo(userPlayer.Position + new Vector3(-15, 0, 12), .8f, false, false, false);
                game.RunFrames(6);
                break;
            case "he has got up after a fall":
                LetOpponentTackleUserPlayer();
                game.WaitUntil(() => !userPlayer.Controller.IsTackled, 6);
                game.Match.SwitchControlledPlayer(userPlayer, true, true);
                GiveBallToOpponent(-40, 20, .05f);
                break;
            case "the match goes on after a pause":
                GiveBallTo(userPlayer, .5f);
                game.Match.PauseClicked();
                game.RunFrames(30);
                game.Match.ResumeClicked();
                game.RunFrames(1);
                break;
            case "we have just kicked off":
                game.Match.KickOff.RestartWithKickOff(game.UserTeam);
                game.WaitUntil(() => !game.Ball.HasOwner, 2);
                game.RunFrames(2);
                break;
            case "they are about to kick off":
                game.Match.KickOff.RestartWithKickOff(game.OpponentTeam);
                userPlayer.SetPosition(new(-12, 0, 0), true); // keeps the user's player on the screen, wherever the opponents pass to
                game.RunFrames(3);
                break;
            case "they get a corner":
                MatchSituations.CauseCorner(game.Match, game.OpponentTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match is { State: GameState.Corner });
                break;
            case "they get a throw-in":
                MatchSituations.CauseThrowIn(game.Match, game.OpponentTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match is { IsThrowIn: true });
                break;
            case "we get a corner":
                MatchSituations.CauseCorner(game.Match, game.UserTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match is { State: GameState.Corner });
                break;
            case "we get a goal kick":
                MatchSituations.CauseGoalKick(game.Match, game.UserTeam);
                game.WaitUntil(() => game.Match is { State: GameState.BrankarKickIn });
                break;
            case "we get a throw-in":
                MatchSituations.CauseThrowIn(game.Match, game.UserTeam, isAtUpperLine: true);
                game.WaitUntil(() => game.Match is { IsThrowIn: true });
                break;
            default:
                throw new ArgumentException($"Unknown situation: {situation}");
        }
    }

    bool IsSetPiece => game.Match.State != GameState.Match || game.Match.IsThrowIn;

    void GiveBallTo(SoccerPlayer who, float seconds)
    {
        who.GiveBall(game.Ball);
        game.RunFrames((int)(seconds * 60));
    }

    /// <summary>Gives the ball to an opponent who stands at this offset from the user's player.</summary>
    void GiveBallToOpponent(float x, float z, float seconds)
    {
        opponent.SetPosition(userPlayer.Position + new Vector3(x, 0, z), true);
        GiveBallTo(opponent, seconds);
    }

    void PassToMate(float x, float z)
    {
        GiveBallTo(userPlayer, .5f);
        mate.SetPosition(userPlayer.Position + new Vector3(x, 0, z), true);
        userPlayer.SetShotPower(.5f);
        userPlayer.PassBall(mate, false, default);
    }

    void LetOpponentTackleUserPlayer()
    {
        GiveBallTo(userPlayer, .5f);
        opponent.SetPosition(userPlayer.Position + new Vector3(2, 0, 0), true);
        opponent.SetAngle(-90);
        game.RunFrames(2);
        opponent.TacklePlayer(slide: true);
        game.WaitUntil(() => userPlayer.Controller.IsTackled, 2);
    }

    void RunWithStick(float direction, float seconds)
    {
        game.Controls.TiltStick(direction, 0);
        game.RunFrames((int)(seconds * 60));
    }

    /// <summary>Lets a team-mate pass to the user's player, who waits without moving.</summary>
    void PassToUserPlayer(float power)
    {
        var place = userPlayer.Position;
        GiveBallTo(mate, .1f);
        mate.GiveBall(null);
        game.Match.SwitchControlledPlayer(userPlayer, ignoreTimer: true, force: true);
        userPlayer.StopAll(force: true);
        userPlayer.SetPosition(place, true);
        game.Ball.PassTo(place, power, isThrow: false, updateMarker: false, updateStats: false);
    }

    float SecondsUntilBallArrives =>
        ((game.Ball.Position - userPlayer.Position).Flat().Length() - ReachDistance)
        / MathF.Max(1, game.Ball.Get<RigidBody>()!.Velocity.Flat().Length());

    /// <summary>Presses a button, and returns the first action that follows and the seconds until then.</summary>
    (string What, float After) PressAndObserve(string button, bool isHeld, int rate)
    {
        float released =
            IsSetPiece ? 5
            : isHeld ? 1
            : .08f;
        float watched = released + 1.2f;
        var before = new HashSet<string>(CurrentActions());
        game.Controls.Press(button);
        for (float time = 1f / rate; time < watched; time += 1f / rate)
        {
            var steered = game.Match.ControlledPlayer;
            World.RunFrame(1f / rate);
            if (time >= released)
            {
                game.Controls.Release(button);
            }
            before.IntersectWith(CurrentActions());
            if (CurrentActions().FirstOrDefault(what => !before.Contains(what)) is { } news)
            {
                return (news, time);
            }
            if (
                button == "Pass"
                && time > released
                && time < released + 1 // a second after the release, the game may switch the player by itself
                && game.Match.ControlledPlayer is SoccerPlayer { HasBall: false, IsPasee: false } other
                && other != steered
            )
            {
                return ("switch", time);
            }
        }
        return ("-", watched);
    }

    IEnumerable<string> CurrentActions()
    {
        foreach (var player in new[] { userPlayer, (SoccerPlayer)game.Match.ControlledPlayer! }.Distinct())
        {
            if (player.State == PlayerState.Passing)
            {
                yield return "pass";
            }
            if (player.State == PlayerState.Shooting || (player.IsLocked && game.Match.State.IsAimedByUser()))
            {
                yield return "shot";
            }
            if (player.Controller.IsSpecialMove)
            {
                yield return "trick";
            }
            if (player.State == PlayerState.Tackling && !player.IsFocusing)
            {
                yield return "slide";
            }
            if (player.IsFocusing)
            {
                yield return "chase";
            }
            if (player.Controller.IsSprinting)
            {
                yield return "sprint";
            }
        }
    }
}
