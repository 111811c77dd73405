namespace Strikora.Tests.Match;

/// <summary>
/// What happens first after a button is tapped or held, in every situation of a match and at two frame rates.
/// </summary>
[Trait("Share", "plays")]
public sealed class EveryPressTests : IDisposable
{
    // "he" is the player whom the user controls, "-" means that nothing should happen, and an empty cell isn't tested.
    const string Table = """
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

    /// <summary>Distance in units from which a player gets the ball.</summary>
    const float Reach = 2.5f;

    readonly RealMatch game = new RealMatch().Choose().Open().KickOff();
    readonly SoccerPlayer me;
    readonly SoccerPlayer mate;
    readonly SoccerPlayer foe;

    public EveryPressTests()
    {
        me = game.Mine.GetPlayer(10)!;
        mate = game.Mine.GetPlayer(9)!;
        foe = game.Theirs.GetPlayer(10)!;
        game.Match.UIGameTime.halfTimeExtra = int.MaxValue / 2;
        game.Frames(30); // the first pass has left the player's foot
    }

    public void Dispose() => game.Dispose();

    [Theory, InlineData(60), InlineData(30)]
    public void Every_press_counts(int rate)
    {
        var wrong = new List<string>();
        foreach (string row in Table.Split('\n')[1..])
        {
            string[] cells = [.. row.Split('|').Select(cell => cell.Trim())];
            for (int i = 0; i < presses.Length; i++)
            {
                if (cells[i + 1] == "")
                {
                    continue;
                }
                BringAbout(cells[0]);
                var (what, after) = Press(presses[i].Button, presses[i].IsHeld, rate);
                if (what != cells[i + 1])
                {
                    wrong.Add($"{cells[0]}, {presses[i]}: \"{what}\" after {after:0.00} s, not \"{cells[i + 1]}\"");
                }
            }
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void However_long_he_waits_for_a_cross_he_shoots_as_it_comes()
    {
        BeginAnew(nearGoal: true, withAll: false);
        mate.SetPosition(me.Position with { Z = 40 }, true);
        SendBall(.8f);
        game.Player.Press("Shoot");
        game.Await(() => SecondsToBall < .2f, 3);
        game.Player.Release("Shoot");
        game.Await(() => me.State == PlayerState.Shooting, .5f);
    }

    /// <summary>
    /// Puts the user's player in the centre or near the goal. One team-mate and one opponent, or all players, stand far
    /// away.
    /// </summary>
    void BeginAnew(bool nearGoal, bool withAll)
    {
        game.Player.ReleaseAll();
        if (IsSetPiece)
        {
            game.TakeSetPiece();
        }
        game.Ball.Owner?.GiveBall(null);
        foreach (var player in game.Mine.Players.Concat(game.Theirs.Players))
        {
            player!.StopAll(force: true);
            player.ResetPosition();
            player.Object.SetActive(withAll || player.IsGoalkeeper || player == me || player == mate || player == foe);
        }
        me.SetPosition(new(nearGoal ? 70 : 0, 0, 0), true);
        me.Controller.StandStill(90);
        mate.SetPosition(me.Position + new Vector3(-25, 0, -20), true);
        foe.SetPosition(new(-80, 0, 40), true);
        game.Ball.Stop();
        game.Ball.SetPosition(new(0, 0, 20), true);
        game.Match.SwitchControlledPlayer(me, ignoreTimer: true, force: true);
        game.Frames(70);
    }

    void BringAbout(string situation)
    {
        BeginAnew(
            nearGoal: situation.Contains("near the goal"),
            withAll: situation.Contains("get a ") || situation.Contains(" kick")
        );
        switch (situation.Replace(" near the goal", ""))
        {
            case "he stands with the ball":
                Take(me, .5f);
                break;
            case "he runs with the ball":
                Take(me, .5f);
                Run(1, .5f);
                break;
            case "he sprints with the ball":
                Take(me, .5f);
                game.Player.Press("Special");
                Run(1, 1);
                game.Player.Release("Special");
                game.Frames(2);
                break;
            case "he turns round with the ball":
                Take(me, .5f);
                Run(1, .6f);
                Run(-1, .15f);
                break;
            case "an opponent stands beside him":
                Take(me, .5f);
                foe.SetPosition(me.Position + new Vector3(2, 0, 3), true);
                break;
            case "he is in a trick":
                Take(me, .5f);
                me.SpecialMove();
                game.Frames(10);
                break;
            case "he has just ended a trick":
                Take(me, .5f);
                me.SpecialMove();
                game.Await(() => !me.Controller.IsSpecialMove, 3);
                break;
            case "he has just received the ball":
                SendBall(.3f);
                game.Await(() => me.HasBall, 3);
                game.Frames(6);
                break;
            case "he has just won the ball":
                Take(foe, .5f);
                foe.GiveBall(null);
                Take(me, .1f);
                break;
            case "a rolling ball is about to reach him":
                SendBall(.3f);
                game.Await(() => game.Ball.CanBeFocused && SecondsToBall < .2f, 3);
                break;
            case "a high ball is about to reach him":
                SendBall(.8f);
                game.Await(() => SecondsToBall < .2f, 3);
                Assert.False(game.Ball.CanBeFocused);
                break;
            case "a high ball is on its way to him":
                mate.SetPosition(me.Position + new Vector3(-18, 0, -12), true);
                SendBall(.7f);
                break;
            case "he is passing":
                PassToMate(16, -8);
                game.Frames(5);
                break;
            case "he is shooting":
                Take(me, .5f);
                me.SetShotPower(.6f);
                me.ShootBall(new Vector3(60, 0, 0));
                game.Frames(5);
                break;
            case "the ball lies beside him":
                game.Ball.SetPosition(me.Position + new Vector3(6, 0, 3), true);
                break;
            case "an opponent has the ball beside him":
                GiveOpponent(8, 3, .05f);
                break;
            case "an opponent has the ball far away":
                GiveOpponent(-40, 20, .5f);
                break;
            case "he slides":
                GiveOpponent(-40, 20, .1f);
                me.TacklePlayer(slide: true);
                game.Frames(10);
                break;
            case "he has been tackled":
                BeKnockedOver();
                game.Frames(6);
                break;
            case "their keeper holds the ball":
                game.Theirs.Brankar!.GiveBall(game.Ball, true, true, false);
                game.Frames(10);
                break;
            case "our keeper has just caught the ball":
                game.Mine.Brankar!.GiveBall(game.Ball, true, true, true);
                game.Frames(6);
                break;
            case "his pass is on its way to a team-mate":
                PassToMate(21, -8);
                game.Await(() => game.Match.ControlledPlayer == mate, 1);
                game.Frames(2);
                break;
            case "his pass has just been intercepted":
                PassToMate(30, -10);
                foe.SetPosition(me.Position + new Vector3(15, 0, -5), true);
                game.Await(() => game.Match.ControlledPlayer == mate, 1);
                game.Frames(6);
                foe.GiveBall(game.Ball);
                game.Frames(2);
                break;
            case "he has just been chosen":
                GiveOpponent(-15, 5, .1f);
                game.Hold("Pass", 3);
                game.Frames(2);
                break;
            case "a cleared ball is high in the air":
                GiveOpponent(35, 10, .1f);
                foe.GiveBall(null);
                game.Ball.PassTo(me.Position + new Vector3(-15, 0, 12), .8f, false, false, false);
                game.Frames(6);
                break;
            case "he has got up after a fall":
                BeKnockedOver();
                game.Await(() => !me.Controller.IsTackled, 6);
                game.Match.SwitchControlledPlayer(me, true, true);
                GiveOpponent(-40, 20, .05f);
                break;
            case "the match goes on after a pause":
                Take(me, .5f);
                game.Match.PauseClicked();
                game.Frames(30);
                game.Match.ResumeClicked();
                game.Frames(1);
                break;
            case "we have just kicked off":
                game.Match.KickOff.RestartInTheMiddle(game.Mine);
                game.Await(() => !game.Ball.HasOwner, 2);
                game.Frames(2);
                break;
            case "they are about to kick off":
                game.Match.KickOff.RestartInTheMiddle(game.Theirs);
                me.SetPosition(new(-12, 0, 0), true); // the user's player stays on the screen, wherever the opponents pass to
                game.Frames(3);
                break;
            case "they get a corner":
                Moments.Corner(game.Match, game.Theirs, top: true);
                game.Await(() => game.Match is { State: GameState.Corner });
                break;
            case "they get a throw-in":
                Moments.ThrowIn(game.Match, game.Theirs, top: true);
                game.Await(() => game.Match is { IsThrowIn: true });
                break;
            case "we get a corner":
                Moments.Corner(game.Match, game.Mine, top: true);
                game.Await(() => game.Match is { State: GameState.Corner });
                break;
            case "we get a goal kick":
                Moments.GoalKick(game.Match, game.Mine);
                game.Await(() => game.Match is { State: GameState.BrankarKickIn });
                break;
            case "we get a throw-in":
                Moments.ThrowIn(game.Match, game.Mine, top: true);
                game.Await(() => game.Match is { IsThrowIn: true });
                break;
            default:
                throw new ArgumentException($"Unknown situation: {situation}");
        }
    }

    bool IsSetPiece => game.Match.State != GameState.Match || game.Match.IsThrowIn;

    void Take(SoccerPlayer who, float seconds)
    {
        who.GiveBall(game.Ball);
        game.Frames((int)(seconds * 60));
    }

    /// <summary>Gives the ball to an opponent who stands at this offset from the user's player.</summary>
    void GiveOpponent(float x, float z, float seconds)
    {
        foe.SetPosition(me.Position + new Vector3(x, 0, z), true);
        Take(foe, seconds);
    }

    void PassToMate(float x, float z)
    {
        Take(me, .5f);
        mate.SetPosition(me.Position + new Vector3(x, 0, z), true);
        me.SetShotPower(.5f);
        me.PassBall(mate, false, default);
    }

    void BeKnockedOver()
    {
        Take(me, .5f);
        foe.SetPosition(me.Position + new Vector3(2, 0, 0), true);
        foe.SetAngle(-90);
        game.Frames(2);
        foe.TacklePlayer(slide: true);
        game.Await(() => me.Controller.IsTackled, 2);
    }

    void Run(float way, float seconds)
    {
        game.Player.Stick(way, 0);
        game.Frames((int)(seconds * 60));
    }

    /// <summary>Lets a team-mate pass to the user's player, who waits without moving.</summary>
    void SendBall(float power)
    {
        var place = me.Position;
        Take(mate, .1f);
        mate.GiveBall(null);
        game.Match.SwitchControlledPlayer(me, ignoreTimer: true, force: true);
        me.StopAll(force: true);
        me.SetPosition(place, true);
        game.Ball.PassTo(place, power, isThrow: false, updateMarker: false, updateStats: false);
    }

    float SecondsToBall =>
        ((game.Ball.Position - me.Position).Flat().Length() - Reach)
        / MathF.Max(1, game.Ball.Get<RigidBody>()!.Velocity.Flat().Length());

    /// <summary>Presses a button, and returns the first action that follows and the seconds until then.</summary>
    (string What, float After) Press(string button, bool isHeld, int rate)
    {
        float released =
            IsSetPiece ? 5
            : isHeld ? 1
            : .08f;
        float watched = released + 1.2f;
        var before = new HashSet<string>(Happenings());
        game.Player.Press(button);
        for (float time = 1f / rate; time < watched; time += 1f / rate)
        {
            var steered = game.Match.ControlledPlayer;
            World.Frame(1f / rate);
            if (time >= released)
            {
                game.Player.Release(button);
            }
            before.IntersectWith(Happenings());
            if (Happenings().FirstOrDefault(what => !before.Contains(what)) is { } news)
            {
                return (news, time);
            }
            if (
                button == "Pass"
                && time > released
                && time < released + 1 // later, control changes by itself
                && game.Match.ControlledPlayer is SoccerPlayer { HasBall: false, IsPasee: false } other
                && other != steered
            )
            {
                return ("switch", time);
            }
        }
        return ("-", watched);
    }

    IEnumerable<string> Happenings()
    {
        foreach (var player in new[] { me, (SoccerPlayer)game.Match.ControlledPlayer! }.Distinct())
        {
            if (player.State == PlayerState.Passing)
            {
                yield return "pass";
            }
            if (player.State == PlayerState.Shooting || (player.IsLocked && game.Match.State.IsAimed()))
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
