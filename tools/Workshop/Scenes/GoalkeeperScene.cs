using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// A goalkeeper who faces shots. 1 to 9 shoot at nine parts of the goal, arranged as on the number pad. When the
/// goalkeeper holds the ball, J rolls it and K punts it. Left and right make the goalkeeper dive. Tab changes the view.
/// </summary>
sealed class GoalkeeperScene : Component
{
    static readonly Vector3[] cameraOffsets = [new(16, 5, 0), new(13, 4, 11), new(-9, 6, -9), new(35, 14, 0)];

    public SoccerPlayer keeper = null!;
    public Ball ball = null!;
    int view;
    Vector3 lookTarget = new(-96, 3, 0);

    [DevelopmentScene("keeper")]
    static IEnumerator<Wait> Build(Scene scene)
    {
        var ground = StadiumScene.BuildBowl(scene);
        while (ground.MoveNext())
        {
            yield return ground.Current;
        }
        var team = new SceneObject("Team").Add<Match.Team>();
        team.Setup(1, TeamSide.Home, FieldSide.Left);
        var ball = BallTemplate.Template.Create<Ball>();
        var keeper = PlayerTemplates.Goalkeeper.Create<SoccerPlayer>(team.Transform);
        keeper.SetupDataPratcise(team, 1);
        keeper.SetMaterialTexture(
            FootballerRenderer.CreateShirtMaterial(),
            null,
            Assets.Get<Texture>("Kits/keeper_1"),
            Assets.Get<Texture>("Skins/light_2")
        );
        new SceneObject("Eye").Add(new GoalkeeperScene { keeper = keeper, ball = ball });
    }

    NewBrankarController Controller => (NewBrankarController)keeper.Controller;

    protected override void OnWake() => Object.Add(new Camera { IsMain = true, FieldOfView = 45 });

    protected override void OnStart()
    {
        var goal = Stadium.Instance!.Branka(FieldSide.Left);
        keeper.SetPosition(goal.BrankarSpot, true);
        keeper.SetAngle(goal.BrankarAngle);
        Controller.UpdateBasePosition();
        Controller.UpdateBaseRotation();
        Controller.hitChanceCurve = new((0, 99));
        goal.SetBrankar(keeper);
        ball.SetPosition(new(-60, 0, 0), true);
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed(Key.Tab))
        {
            view = (view + 1) % cameraOffsets.Length;
        }
        for (int i = 0; i < 9; i++)
        {
            if (Input.Pressed(Key.Digit1 + i))
            {
                Shoot((i % 3 - 1) * 7.5f, i / 3 * 2.9f + .6f);
            }
        }
        if (Input.Pressed(Key.Left))
        {
            Controller.JumpLeft();
        }
        if (Input.Pressed(Key.Right))
        {
            Controller.JumpRight();
        }
        if (!keeper.HasBall)
        {
            return;
        }
        if (Input.Pressed(Key.J))
        {
            keeper.PassBall(new(-70, PitchDimensions.BallRadius, 12));
        }
        if (Input.Pressed(Key.K))
        {
            keeper.ShootBall(new Vector3(0, 0, 10), false);
        }
    }

    void Shoot(float z, float y)
    {
        keeper.GiveBall(null);
        ball.PreviousOwner = null;
        ball.SetPosition(new(-66, 0, 4), true);
        var offset = new Vector3(-99, y, z) - ball.Position;
        float distance = offset.Flat().Length();
        float seconds = distance / 48; // flight time at the ball's average speed of 48 units per second
        float up = (y + .5f * 19.6f * seconds * seconds) / distance;
        ball.PenaltyShoot(new(Maths.YawOf(offset) - 90, Maths.Atan(up) * Maths.ToDegrees), .35f, left: false);
    }

    protected override void OnLateUpdate()
    {
        Transform.Position = new Vector3(-98, 0, 0) + cameraOffsets[view];
        lookTarget = Maths.Lerp(lookTarget, keeper.Position.WithY(2.6f), Time.Delta * 3);
        Transform.Rotation = Maths.Look(lookTarget - Transform.Position);
    }
}
