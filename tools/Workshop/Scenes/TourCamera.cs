using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Switches view, weather and time of day in the stadium tour, and arranges the players for each view.</summary>
sealed class TourCamera : Component
{
    static readonly WeatherType[] weathers = [WeatherType.Sunny, WeatherType.Rain, WeatherType.Snow];

    // Each player's position in units, yaw in degrees, and speed. Positions are relative to the ball, except that of the
    // goalkeeper, who comes first and stays in the goal.
    static readonly (float X, float Z, float Yaw, float Speed)[] homePositions =
    [
        (-93, 1, 90, 0),
        (-34, 18, 75, .5f),
        (-38, -14, 80, .5f),
        (-22, 27, 60, .5f),
        (-26, -31, 95, .5f),
        (-9, 6, 82, 2),
        (-1.7f, -1.6f, 62, 2),
        (16, -15, 100, 2),
        (13, 21, 78, 2),
        (34, 4, 95, 2),
        (29, -27, 85, .5f),
    ];
    static readonly (float X, float Z, float Yaw, float Speed)[] awayPositions =
    [
        (94, 0, 270, 0),
        (38, 13, 250, .5f),
        (40, -9, 275, .5f),
        (24, 26, 225, 2),
        (22, -21, 300, .5f),
        (8, 3.5f, 245, 2),
        (-13, -12, 60, 2),
        (-4, 14, 160, .5f),
        (-24, 5, 85, 2),
        (-48, -4, 90, .5f),
        (6, -24, 320, .5f),
    ];

    static readonly (string Name, Vector3 Ball, Vector3 From, Vector3 To, float Width)[] cameraViews =
    [
        ("match", new(20, 0, 6), new(20, 30, -39), default, 45),
        ("far", new(-30, 0, 34), new(-30, 30, -15), default, 45),
        ("near", new(62, 0, -38), new(62, 30, -78), default, 45),
        ("flyover", new(0, 0, 0), new(-98, 46, -52), new(18, 4, 14), 52),
        ("corner", new(88, 0, -4), new(104.5f, 13.5f, -70), new(79, 0, -10), 45),
        ("goal", new(88, 0, 6), new(86, 6, -20), new(103, 4, -1), 42),
        ("close", new(20, 0, 6), new(12, 5, -9), new(20, 3.4f, 6), 40),
        ("benches", new(-10, 0, 36), new(-16, 9, 22), new(-14, 4, 60), 50),
        ("above", new(0, 0, 0), new(0, 150, -170), new(0, 0, 0), 50),
    ];

    public StadiumScenery Scenery { get; set; } = null!;
    public Transform Ball { get; set; } = null!;
    public Animator[] Figures { get; set; } = [];
    public GoalRenderer[] Goals { get; set; } = [];

    Camera camera = null!;
    CameraFollowTarget follow = null!;
    int view;
    int weather;
    int cameraMode = -1;

    protected override void OnWake()
    {
        camera = Object.Add(new Camera { IsMain = true });
        Object.Add(new Animator { Machine = CameraFlights.BuildStateMachine() });
        follow = Object.Add(new CameraFollowTarget { modes = CameraPresets.All(), target = Ball });
    }

    protected override void OnStart()
    {
        Object.Get<Animator>()!.Enabled = false;
        Show();
    }

    /// <summary>
    /// Shows one of the match's camera modes, with the ball where that mode is used. In some set pieces the match moves the
    /// camera itself, so the camera is moved here, too.
    /// </summary>
    void ShowCameraMode()
    {
        var ball = cameraMode switch
        {
            Core.CameraModeCorner => new Vector3(99.5f, 0, -49.5f),
            Core.CameraModeFreeKick or Core.CameraModePenaltyAway => new(79, 0, 0),
            Core.CameraModePenaltyHome => new(-79, 0, 0),
            Core.CameraModeGoalkeeperKickIn => new(-90, 0, 0),
            Core.CameraModeMatchGoalHome or Core.CameraModeMatchGoalAway => new(85, 0, -40),
            _ => new(20, 0, 6),
        };
        PlaceBallAndTeams(ball);
        follow.target = Ball;
        follow.SwitchCameraMode(cameraMode);
        if (cameraMode == Core.CameraModeCorner)
        {
            follow.SetPositionAndRotation(new(104.5f, 0, -70), -23);
        }
        if (cameraMode == Core.CameraModeFreeKick)
        {
            follow.SetPositionAndRotation(new(52, 0, 3), 90);
        }
        if (cameraMode == Core.CameraModeGoalkeeperKickIn)
        {
            follow.SetPositionAndRotation(new(-112, 0, 0), 90);
        }
    }

    protected override void OnUpdate()
    {
        int turn = (Input.Pressed(Key.Right) ? 1 : 0) - (Input.Pressed(Key.Left) ? 1 : 0);
        int change = (Input.Pressed(Key.Up) ? 1 : 0) - (Input.Pressed(Key.Down) ? 1 : 0);
        if (Input.Pressed(Key.E))
        {
            Scenery.IsEvening = !Scenery.IsEvening;
        }
        if (Input.Pressed(Key.Q))
        {
            GraphicsQuality.Current = GraphicsQuality.Current.IsRich ? GraphicsQuality.Cheap : GraphicsQuality.Rich;
        }
        if (Input.Pressed(Key.G))
        {
            Ball.Position = new(105.5f, 4, -6);
            Goals[1].NetMaterial.SetVector("_BallPosition", new Vector3(1.5f, 4, -6));
            Goals[1].NetMaterial.SetFloat("_MoveNet", 1);
        }
        if (Input.Pressed(Key.C))
        {
            cameraMode = (cameraMode + 1) % follow.modes.Length;
            follow.Enabled = true;
            ShowCameraMode();
            return;
        }
        if (turn == 0 && change == 0)
        {
            return;
        }
        view = (view + turn + cameraViews.Length) % cameraViews.Length;
        weather = (weather + change + weathers.Length) % weathers.Length;
        Show();
    }

    void Show()
    {
        if (Scenery.Weather.StadionWeather != weathers[weather])
        {
            Scenery.Weather.SetWeather(weathers[weather], false);
        }
        var (_, ball, from, to, width) = cameraViews[view];
        follow.Enabled = Object.Get<Animator>()!.Enabled = false;
        PlaceBallAndTeams(ball);
        Transform.Position = from;
        Transform.Rotation = to == default ? Maths.Rotation(32, 0, 0) : Maths.Look(to - from);
        camera.FieldOfView = width;
    }

    void PlaceBallAndTeams(Vector3 ball)
    {
        Ball.Position = ball + new Vector3(.9f, PitchDimensions.VisibleBallRadius, .3f);
        PlaceTeam(homePositions, 0, ball);
        PlaceTeam(awayPositions, 11, ball);
    }

    void PlaceTeam((float X, float Z, float Yaw, float Speed)[] positions, int firstFigure, Vector3 ball)
    {
        for (int i = 0; i < positions.Length; i++)
        {
            var (x, z, yaw, speed) = positions[i];
            var at =
                i == 0
                    ? new Vector3(x, 0, z)
                    : new Vector3(Math.Clamp(ball.X + x, -97, 97), 0, Math.Clamp(ball.Z + z, -48, 48));
            Figures[firstFigure + i].Transform.SetPositionAndRotation(at, Maths.Yaw(yaw));
            Figures[firstFigure + i][FigureParameters.Speed] = speed;
        }
    }
}
