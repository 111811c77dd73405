using Engine.Drawing;

namespace Strikora.Tests.Match;

/// <summary>What the user sees of set pieces and goals, in the side view and in the view along the pitch.</summary>
public sealed class SetPieceViewTests : IDisposable
{
    readonly RealMatch game = new();

    static Transform CameraTransform => Camera.Main!.Transform;

    public void Dispose() => game.Dispose();

    public static TheoryData<string, bool, bool, bool> SetPieceCases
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

    [Theory, MemberData(nameof(SetPieceCases))]
    public void At_set_pieces_the_camera_shows_the_ball_and_does_not_swap_left_and_right(
        string kind,
        bool isFar,
        bool alongPitch,
        bool atHome
    )
    {
        OpenMatch(alongPitch, atHome);
        game.RunFrames(60);
        var right = CameraTransform.Right;
        game.Stop(kind, game.UserTeam, isFar);
        WaitForWipe();
        Assert.True(Vector3.Dot(right, CameraTransform.Right) > -.1f, $"{right} became {CameraTransform.Right}.");
        Assert.True(CameraShowsBall);
        Assert.True(CameraShowsWholePlayer(game.Ball.Owner!), "The taker is cut off by the edge of the picture.");

        float tip = AimingArrowTipX;
        game.Controls.TiltStick(1, 0);
        game.RunFrames(12);
        game.Controls.TiltStick(0, 0);
        Assert.True(AimingArrowTipX > tip, "Pushed to the right, the arrow went left.");

        var aim = game.Match.PenaltyArrow.arrow.Right.Flat();
        game.Hold("Shoot", 20);
        game.WaitUntil(() => !game.Ball.HasOwner && game.Match.IsPlaying, 5);
        game.RunFrames();
        float error = Maths.Angle(aim, game.Ball.Velocity.Flat());
        Assert.True(error < 1.5f, $"The ball flies {error} degrees beside the arrow.");
        for (int frame = 1; frame < 60; frame++)
        {
            var before = CameraTransform.Rotation;
            game.RunFrames();
            Assert.InRange(Maths.Angle(Vector3.Transform(Vector3.UnitZ, before), CameraTransform.Forward), 0, 8);
            Assert.True(CameraShowsBall, $"Frame {frame} has lost the ball.");
            Assert.False(CameraLooksThroughGoal, $"In frame {frame} a goal stands before the camera.");
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void The_view_along_the_pitch_keeps_the_user_s_player_visible_at_the_opponents_kick_off(int seed)
    {
        GameRandom.Seed(seed);
        OpenMatch(alongPitch: true, atHome: false);
        game.RunFrames(60);
        game.Match.KickOff.RestartWithKickOff(game.OpponentTeam);
        game.Match.SwitchControlledPlayer(game.UserTeam.GetKickoffPlayer()!, ignoreTimer: true, force: true);
        game.Match.CameraFollow.ForceUpdate();
        game.Controls.TiltStick(0, 1);
        for (int frame = 0; frame < 120; frame++)
        {
            game.RunFrames();
            Assert.True(CameraShowsBall, $"Frame {frame} has lost the ball.");
            Assert.True(
                CameraShowsWholePlayer(game.Match.ControlledPlayer!),
                $"Frame {frame} has lost the user's player."
            );
        }
    }

    [Fact]
    public void In_the_view_along_the_pitch_the_camera_moves_back_slowly_before_the_opposing_keeper_s_long_kick()
    {
        const float MaxCameraStep = 1.2f;
        const int FramesToShowPlayer = 36;
        game.ChooseMatch().Open().KickOff();
        game.Match.ChangeViewClicked();
        MatchSituations.CauseScoringChance(game.Match, game.UserTeam);
        game.RunFrames(60);
        game.OpponentTeam.Brankar!.GiveBall(game.Ball, toHands: true);
        int flight = 0;
        var before = CameraTransform.Position;
        game.WaitUntil(
            () =>
            {
                Assert.InRange(MathF.Abs(CameraTransform.Position.X - before.X), 0, MaxCameraStep);
                before = CameraTransform.Position;
                flight += game.Ball.HasOwner ? 0 : 1;
                Assert.True(CameraShowsBall, $"Frame {flight} of the flight has lost the ball.");
                Assert.True(
                    flight < FramesToShowPlayer || CameraShowsWholePlayer(game.Match.ControlledPlayer!),
                    $"Frame {flight} of the flight has lost the user's player."
                );
                return flight > 0 && game.Ball.HasOwner;
            },
            8
        );
    }

    [Theory, InlineData(false), InlineData(true)]
    public void After_a_goal_the_camera_moves_to_the_scorer(bool alongPitch)
    {
        OpenMatch(alongPitch);
        MatchSituations.CauseScoringChance(game.Match, game.UserTeam);
        var keeper = game.OpponentTeam.Brankar!;
        keeper.Object.SetActive(false);
        var striker = (SoccerPlayer)game.Ball.Owner!;
        striker.SetPosition(new(Goal.X * .85f, 0, -22), true);
        game.RunFrames(30);
        striker.SetShotPower(.9f);
        striker.ShootBall(Goal);
        game.WaitUntil(() => game.Match.Phase.Is(PhaseFlags.Goal), 5);
        game.RunFrames(70);
        var place = Camera.Main!.WorldToViewport(striker.Position);
        Assert.InRange(place.X, .35f, .65f);
        Assert.InRange(place.Y, .2f, .8f);
    }

    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void At_a_goal_celebration_the_camera_does_not_swap_left_and_right(bool alongPitch, bool isUsers)
    {
        OpenMatch(alongPitch);
        game.RunFrames(60);
        var right = CameraTransform.Right;
        MatchSituations.CauseGoal(game.Match, isUsers ? game.UserTeam : game.OpponentTeam);
        game.WaitUntil(() => game.Match.IsWaitingForTap);
        Assert.True(Vector3.Dot(right, CameraTransform.Right) > 0, $"{right} became {CameraTransform.Right}.");
        Assert.True(
            CameraShowsWholePlayer(game.Match.Goals.LastScoringTeam!.GetPlayer(10)!),
            "The scorer is not in the picture."
        );
    }

    [Theory, InlineData(false), InlineData(true)]
    public void At_the_opponents_goal_kick_the_ball_and_the_user_s_player_are_visible(bool alongPitch)
    {
        OpenMatch(alongPitch);
        game.RunFrames(60);
        MatchSituations.CauseGoalKick(game.Match, game.OpponentTeam);
        WaitForWipe();
        game.Match.SwitchControlledPlayer(game.UserTeam.GetKickoffPlayer()!, ignoreTimer: true, force: true);
        game.WaitUntil(() => game.Match.IsPlaying);
        game.RunFrames(60);
        for (int frame = 0; frame < 60; frame++)
        {
            game.RunFrames();
            Assert.True(CameraShowsBall, $"Frame {frame} has lost the ball.");
            Assert.True(
                CameraShowsWholePlayer(game.Match.ControlledPlayer!),
                $"Frame {frame} has lost the user's player."
            );
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void At_the_opponents_corner_the_user_sees_his_own_players_and_goal(bool alongPitch, bool isFar)
    {
        OpenMatch(alongPitch);
        game.RunFrames(60);
        var right = CameraTransform.Right;
        MatchSituations.CauseCorner(game.Match, game.OpponentTeam, isFar);
        WaitForWipe();
        Assert.True(Vector3.Dot(right, CameraTransform.Right) > .7f, $"{right} became {CameraTransform.Right}.");
        Assert.True(CameraShowsWholePlayer(game.Ball.Owner!), "The taker is cut off by the edge of the picture.");
        Assert.True(CameraShowsWholePlayer(game.UserTeam.Brankar!), "The goalkeeper is not in the picture.");

        game.WaitUntil(() => !game.Ball.HasOwner && game.Match.IsPlaying, 8);
        int frames = alongPitch ? 100 : 60;
        for (int frame = 0; frame < frames && game.Match.IsPlaying; frame++)
        {
            var before = CameraTransform.Forward;
            game.RunFrames();
            Assert.InRange(Maths.Angle(before, CameraTransform.Forward), 0, 1.5f);
            Assert.True(CameraShowsBall, $"Frame {frame} has lost the ball.");
            Assert.True(
                CameraShowsWholePlayer(game.Match.ControlledPlayer!),
                $"Frame {frame} has lost the user's player."
            );
        }
    }

    void OpenMatch(bool alongPitch, bool atHome = true)
    {
        game.ChooseMatch(atHome: atHome).Open().KickOff();
        if (alongPitch)
        {
            game.Match.ChangeViewClicked();
        }
    }

    void WaitForWipe()
    {
        game.WaitUntil(() => game.Match.IsWipeRunning);
        game.WaitUntil(() => !game.Match.IsWipeRunning);
    }

    Vector3 Goal => game.OpponentTeam.Branka!.BrankarSpot;

    bool CameraShowsBall => game.Match.CameraFollow.IsInPicture(game.Ball.Position);

    bool CameraShowsWholePlayer(BallOwner player) =>
        game.Match.CameraFollow.IsInPicture(player.Position)
        && game.Match.CameraFollow.IsInPicture(player.Position + new Vector3(0, PitchDimensions.FigureHeight, 0));

    /// <summary>Whether the camera stands behind a goal and sees the ball through it.</summary>
    bool CameraLooksThroughGoal
    {
        get
        {
            var (eye, ball) = (CameraTransform.Position, game.Ball.Position);
            float line = MathF.CopySign(PitchDimensions.HalfLength, eye.X);
            var goal = eye.X < 0 ? game.Match.brankaL : game.Match.brankaR;
            if (goal is not { IsActive: true } || MathF.Abs(eye.X) < PitchDimensions.HalfLength)
            {
                return false;
            }
            var through = Vector3.Lerp(eye, ball, (line - eye.X) / (ball.X - eye.X));
            return MathF.Abs(through.Z) < PitchDimensions.GoalWidth / 2 && through.Y < PitchDimensions.GoalHeight;
        }
    }

    /// <summary>Horizontal position of the aiming arrow's tip on the screen, as a fraction (0 to 1) of the width.</summary>
    float AimingArrowTipX
    {
        get
        {
            var arrow = game.Match.PenaltyArrow.arrow;
            return Camera.Main!.WorldToViewport(arrow.Position + arrow.Right * 8).X;
        }
    }
}
