using Engine.Drawing;

namespace Strikora.Tests.Match;

/// <summary>What the user sees of set pieces and goals, from the side and along the pitch.</summary>
public sealed class SetPieceViewTests : IDisposable
{
    readonly RealMatch game = new();

    static Transform Eye => Camera.Main!.Transform;

    public void Dispose() => game.Dispose();

    public static TheoryData<string, bool, bool, bool> Kinds
    {
        get
        {
            var all = new TheoryData<string, bool, bool, bool>();
            foreach (string kind in (string[])["corner", "throw-in", "goal kick"])
            {
                for (int i = 0; i < 8; i++)
                {
                    all.Add(kind, (i & 1) != 0, (i & 2) != 0, (i & 4) != 0);
                }
            }
            return all;
        }
    }

    [Theory, MemberData(nameof(Kinds))]
    public void Left_stays_left_and_the_ball_in_the_picture(string kind, bool isFar, bool alongPitch, bool atHome)
    {
        Open(alongPitch, atHome);
        game.Frames(60);
        var right = Eye.Right;
        game.Stop(kind, game.Mine, isFar);
        AwaitWipe();
        Assert.True(Vector3.Dot(right, Eye.Right) > -.1f, $"{right} became {Eye.Right}.");
        Assert.True(SeesBall);
        Assert.True(SeesWholly(game.Ball.Owner!), "The taker is cut off by the edge of the picture.");

        float tip = TipOfArrow;
        game.Player.Stick(1, 0);
        game.Frames(12);
        game.Player.Stick(0, 0);
        Assert.True(TipOfArrow > tip, "Pushed to the right, the arrow went left.");

        game.Hold("Shoot", 20);
        game.Await(() => !game.Ball.HasOwner && game.Match.IsPlaying, 5);
        for (int frame = 0; frame < 60; frame++)
        {
            var before = Eye.Rotation;
            game.Frames();
            Assert.InRange(Maths.Angle(Vector3.Transform(Vector3.UnitZ, before), Eye.Forward), 0, 8);
            Assert.True(SeesBall, $"Frame {frame} has lost the ball.");
            Assert.False(LooksThroughGoal, $"In frame {frame} a goal stands before the camera.");
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Along_the_pitch_the_users_man_stays_in_the_picture_when_the_others_kick_off(int seed)
    {
        Chance.Seed(seed);
        Open(alongPitch: true, atHome: false);
        game.Frames(60);
        game.Match.KickOff.RestartInTheMiddle(game.Theirs);
        game.Match.SwitchControlledPlayer(game.Mine.GetKickoffPlayer()!, ignoreTimer: true, force: true);
        game.Match.CameraFollow.ForceUpdate();
        game.Player.Stick(0, 1);
        for (int frame = 0; frame < 120; frame++)
        {
            game.Frames();
            Assert.True(SeesBall, $"Frame {frame} has lost the ball.");
            Assert.True(SeesWholly(game.Match.ControlledPlayer!), $"Frame {frame} has lost the user's man.");
        }
    }

    [Fact]
    public void Along_the_pitch_the_picture_goes_back_calmly_before_the_others_keeper_kicks_the_ball_away()
    {
        const float Calm = 1.2f;
        const int FramesToFindHim = 36;
        game.Choose().Open().KickOff();
        game.Match.ChangeViewClicked();
        Moments.ChanceToScore(game.Match, game.Mine);
        game.Frames(60);
        game.Theirs.Brankar!.GiveBall(game.Ball, toHands: true);
        int flight = 0;
        var before = Eye.Position;
        game.Await(
            () =>
            {
                Assert.InRange(MathF.Abs(Eye.Position.X - before.X), 0, Calm);
                before = Eye.Position;
                flight += game.Ball.HasOwner ? 0 : 1;
                Assert.True(SeesBall, $"Frame {flight} of the flight has lost the ball.");
                Assert.True(
                    flight < FramesToFindHim || SeesWholly(game.Match.ControlledPlayer!),
                    $"Frame {flight} of the flight has lost the user's man."
                );
                return flight > 0 && game.Ball.HasOwner;
            },
            8
        );
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_a_goal_the_picture_goes_to_whoever_has_scored(bool alongPitch)
    {
        Open(alongPitch);
        Moments.ChanceToScore(game.Match, game.Mine);
        var keeper = game.Theirs.Brankar!;
        keeper.Object.SetActive(false);
        var striker = (SoccerPlayer)game.Ball.Owner!;
        striker.SetPosition(new(Goal.X * .85f, 0, -22), true);
        game.Frames(30);
        striker.SetShotPower(.9f);
        striker.ShootBall(Goal);
        game.Await(() => game.Match.Phase.Is(PhaseFlags.Goal), 5);
        game.Frames(70);
        var place = Camera.Main!.WorldToViewport(striker.Position);
        Assert.InRange(place.X, .35f, .65f);
        Assert.InRange(place.Y, .2f, .8f);
    }

    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void Left_stays_left_at_a_celebration(bool alongPitch, bool isUsers)
    {
        Open(alongPitch);
        game.Frames(60);
        var right = Eye.Right;
        Moments.Goal(game.Match, isUsers ? game.Mine : game.Theirs);
        game.Await(() => game.Match.IsWaitingForTap);
        Assert.True(Vector3.Dot(right, Eye.Right) > 0, $"{right} became {Eye.Right}.");
        Assert.True(SeesWholly(game.Match.Goals.LastScorers!.GetPlayer(10)!), "The scorer is not in the picture.");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_users_man_and_the_ball_are_in_the_picture_at_the_others_goal_kick(bool alongPitch)
    {
        Open(alongPitch);
        game.Frames(60);
        Moments.GoalKick(game.Match, game.Theirs);
        AwaitWipe();
        game.Match.SwitchControlledPlayer(game.Mine.GetKickoffPlayer()!, ignoreTimer: true, force: true);
        game.Await(() => game.Match.IsPlaying);
        game.Frames(60);
        for (int frame = 0; frame < 60; frame++)
        {
            game.Frames();
            Assert.True(SeesBall, $"Frame {frame} has lost the ball.");
            Assert.True(SeesWholly(game.Match.ControlledPlayer!), $"Frame {frame} has lost the user's man.");
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void At_the_others_corner_one_sees_ones_own_men_and_goal(bool alongPitch, bool isFar)
    {
        Open(alongPitch);
        game.Frames(60);
        var right = Eye.Right;
        Moments.Corner(game.Match, game.Theirs, isFar);
        AwaitWipe();
        Assert.True(Vector3.Dot(right, Eye.Right) > .7f, $"{right} became {Eye.Right}.");
        Assert.True(SeesWholly(game.Ball.Owner!), "The taker is cut off by the edge of the picture.");
        Assert.True(SeesWholly(game.Mine.Brankar!), "The goalkeeper is not in the picture.");

        game.Await(() => !game.Ball.HasOwner && game.Match.IsPlaying, 8);
        int frames = alongPitch ? 100 : 60;
        for (int frame = 0; frame < frames && game.Match.IsPlaying; frame++)
        {
            var before = Eye.Forward;
            game.Frames();
            Assert.InRange(Maths.Angle(before, Eye.Forward), 0, 1.5f);
            Assert.True(SeesBall, $"Frame {frame} has lost the ball.");
            Assert.True(SeesWholly(game.Match.ControlledPlayer!), $"Frame {frame} has lost the user's man.");
        }
    }

    void Open(bool alongPitch, bool atHome = true)
    {
        game.Choose(atHome: atHome).Open().KickOff();
        if (alongPitch)
        {
            game.Match.ChangeViewClicked();
        }
    }

    void AwaitWipe()
    {
        game.Await(() => game.Match.IsWiping);
        game.Await(() => !game.Match.IsWiping);
    }

    Vector3 Goal => game.Theirs.Branka!.BrankarSpot;

    bool SeesBall => game.Match.CameraFollow.Shows(game.Ball.Position);

    bool SeesWholly(BallOwner man) =>
        game.Match.CameraFollow.Shows(man.Position)
        && game.Match.CameraFollow.Shows(man.Position + new Vector3(0, Sheet.FigureHeight, 0));

    /// <summary>Whether the camera stands behind a goal and sees the ball through it.</summary>
    bool LooksThroughGoal
    {
        get
        {
            var (eye, ball) = (Eye.Position, game.Ball.Position);
            float line = MathF.CopySign(Sheet.HalfLength, eye.X);
            var goal = eye.X < 0 ? game.Match.brankaL : game.Match.brankaR;
            if (goal is not { IsActive: true } || MathF.Abs(eye.X) < Sheet.HalfLength)
            {
                return false;
            }
            var through = Vector3.Lerp(eye, ball, (line - eye.X) / (ball.X - eye.X));
            return MathF.Abs(through.Z) < Sheet.GoalWidth / 2 && through.Y < Sheet.GoalHeight;
        }
    }

    /// <summary>Horizontal position of the arrow's tip on the screen, as a fraction (0 to 1) of the width.</summary>
    float TipOfArrow
    {
        get
        {
            var arrow = game.Match.PenaltyArrow.arrow;
            return Camera.Main!.WorldToViewport(arrow.Position + arrow.Right * 8).X;
        }
    }
}
