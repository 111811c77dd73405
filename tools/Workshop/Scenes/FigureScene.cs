/*
 * Sets up a plain training ground and drives one footballer directly from the keyboard or gamepad.
 * Build creates the ground, the ball and two dressed players on opposing teams, then connects them
 * to two components: FigureSceneControls turns input into calls on the player and his controller,
 * and FigureSceneCamera follows him in the late update. AddSurroundings and ShowFigure are public
 * so that other scenes can show a footballer in the same setting.
 */
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>A footballer, a ball and an opponent who stands still, to try all movements of a footballer.</summary>
static class FigureScene
{
    [DevelopmentScene("figure")]
    static void Build(Scene scene)
    {
        AddSurroundings();
        AddBall();
        var player = PlayerTemplates.FieldPlayer.Create<SoccerPlayer>();
        player.Object.Name = "Player";
        player.SetupDataPratcise(NewTeam(TeamSide.Home), 9);
        Dress(player, "Kits/2_home", "Skins/olive_3", "ANDREJ", 9);
        var opponent = PlayerTemplates.FieldPlayer.Create<SoccerPlayer>(
            position: new(6, 0, 14),
            rotation: Maths.Yaw(180)
        );
        opponent.Object.Name = "Opponent";
        opponent.SetupDataPratcise(NewTeam(TeamSide.Away), 4);
        Dress(opponent, "Kits/2_away", "Skins/olive_3", "KOLLÁR", 4);
        var eye = new SceneObject("Eye");
        eye.Add(new FigureSceneCamera { target = player.Transform, camera = AddCamera(eye) });
        new SceneObject("Controls").Add(new FigureSceneControls { player = player, opponent = opponent });
    }

    /// <summary>Adds daylight, and grass with a grid on it.</summary>
    public static void AddSurroundings()
    {
        Lighting.Current = new(
            Vector3.Normalize(new(-.35f, .8f, -.5f)),
            new Vector3(1, .95f, .86f) * 1.5f,
            new Vector3(.60f, .70f, .85f) * .9f,
            new Vector3(.22f, .30f, .16f),
            new(.55f, .70f, .85f, .0008f),
            new(1, 1.04f, .25f)
        );
        AddGround();
    }

    /// <summary>
    /// Shows the footballer of another scene in the surroundings of this scene, with a camera, a kit and a skin.
    /// </summary>
    public static Camera ShowFigure(FootballerRenderer figure, bool follow = true)
    {
        AddSurroundings();
        // The figure needs its material before this call, because only the texture is replaced
        // here. The kit depends on whether he is a keeper.
        figure.Material!.MainTexture = Assets.Get<Texture>(figure.IsKeeper ? "Kits/keeper_1" : "Kits/2_home");
        figure.SkinTexture = Assets.Get<Texture>("Skins/olive_3");
        var eye = new SceneObject("Eye");
        // Without follow, the camera aims at a new object that nothing here moves, so the view
        // stays still while the figure moves.
        return eye.Add(
            new FigureSceneCamera
            {
                target = follow ? figure.Transform : new SceneObject("Middle").Transform,
                camera = AddCamera(eye),
            }
        ).camera;
    }

    static Camera AddCamera(SceneObject cameraObject) =>
        cameraObject.Add(new Camera { IsMain = true, Background = new Colour(150, 190, 220) });

    /// <summary>
    /// The home team gets identifier 1, the left side and the player's control; the away team gets
    /// 2, the right side and no control.
    /// </summary>
    static Match.Team NewTeam(TeamSide side)
    {
        var team = new SceneObject($"{side} team").Add<Match.Team>();
        team.Setup(side == TeamSide.Home ? 1 : 2, side, side == TeamSide.Home ? FieldSide.Left : FieldSide.Right);
        team.SetIsPlayerControlled(side == TeamSide.Home);
        return team;
    }

    static void Dress(SoccerPlayer player, string kit, string skin, string name, int number)
    {
        // Each player needs a shirt material of his own, because the name and number are painted
        // into its _Detail texture.
        var shirt = FootballerRenderer.CreateShirtMaterial();
        var print = Foundation.Painting.ShirtPrint.Paint(name, number.ToString(CultureInfo.InvariantCulture), 256);
        // The texture takes the painted pixels as they are, so its size has to agree with the 256
        // passed to Paint.
        shirt.SetTexture("_Detail", new Texture(256, 256, print.Pixels) { HasMipmaps = true });
        player.SetMaterialTexture(shirt, null, Assets.Get<Texture>(kit), Assets.Get<Texture>(skin));
        // The skin's name selects both the texture and the appearance, so the two have to come
        // from the same name.
        player.look!.Appearance = Pictures.GetSkin(skin);
    }

    static void AddGround()
    {
        var mesh = new MeshBuilder();
        Colour light = new(92, 150, 66);
        Colour dark = new(80, 136, 58);
        Colour line = new(150, 190, 128);
        // Thirty strips, each 10 wide, cover X from -150 to 150. The colours also alternate below
        // zero: -15 % 2 is -1 and gives dark, -14 % 2 is 0 and gives light.
        for (int i = -15; i < 15; i++)
        {
            mesh.AddQuad(
                new(i * 10, 0, -150),
                new(i * 10 + 10, 0, -150),
                new(i * 10 + 10, 0, 150),
                new(i * 10, 0, 150),
                Vector3.UnitY,
                i % 2 == 0 ? light : dark,
                (_, _) => Vector2.One
            );
        }
        // Draws 61 lines in each direction, 5 units apart and .06 wide. They lie .005 above the
        // strips, because surfaces at the same height would flicker.
        for (int i = -30; i <= 30; i++) // a grid, against which sliding feet are easy to see
        {
            mesh.AddQuad(
                new(i * 5 - .03f, .005f, -150),
                new(i * 5 + .03f, .005f, -150),
                new(i * 5 + .03f, .005f, 150),
                new(i * 5 - .03f, .005f, 150),
                Vector3.UnitY,
                line,
                (_, _) => Vector2.One
            );
            mesh.AddQuad(
                new(-150, .005f, i * 5 - .03f),
                new(150, .005f, i * 5 - .03f),
                new(150, .005f, i * 5 + .03f),
                new(-150, .005f, i * 5 + .03f),
                Vector3.UnitY,
                line,
                (_, _) => Vector2.One
            );
        }
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Tag = Core.HriskoTag };
        ground.Add(
            new MeshRenderer
            {
                Mesh = mesh.ToMesh(),
                Material = new Material("plain"),
                Order = DrawOrder.Ground,
            }
        );
        // With its centre at -10 and a height of 20, the top of the box lies at 0, level with the
        // drawn grass. It reaches beyond the visible 300 x 300 area.
        ground.Add(new BoxCollider { Size = new(600, 20, 600), Center = new(0, -10, 0) });
    }

    static void AddBall()
    {
        var mesh = new MeshBuilder();
        mesh.AddSphere(Vector3.Zero, PitchDimensions.VisibleBallRadius, 12, 18, Colour.White, (_, _) => Vector2.One);
        // The ball starts one radius above the ground, so it touches the grass at height 0.
        var ball = BallTemplate.Template.Create<Ball>(position: new(0, PitchDimensions.BallRadius, 4));
        // The visible sphere is a child of the ball and so moves with it. Its mesh uses
        // VisibleBallRadius, while the ball's height uses BallRadius.
        new SceneObject("Shown", ball.Transform).Add(
            new MeshRenderer { Mesh = mesh.ToMesh(), Material = new Material("plain") }
        );
    }
}

/// <summary>Shows the footballer as a match does, or from close up. Tab changes the view.</summary>
sealed class FigureSceneCamera : Component
{
    /// <summary>
    /// Each entry is an offset from the target and a field of view. The last one has to remain the
    /// close-up, because OnLateUpdate aims the last view differently.
    /// </summary>
    static readonly (Vector3 from, float width)[] views =
    [
        (new(0, 32, -32), 46),
        (new(0, 5, -15), 40),
        (new(15, 5, 0), 40),
        (new(0, 5, 15), 40),
        (new(-11, 9, -11), 40),
        (new(.6f, 2.5f, 4), 28),
    ];

    public required Transform target;
    public required Camera camera;
    int view;

    /// <summary>
    /// Runs after the updates of the frame, so the camera uses the position that the footballer has
    /// already reached.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (Input.Pressed(Key.Tab))
        {
            view = (view + 1) % views.Length;
        }
        var (from, width) = views[view];
        camera.FieldOfView = width;
        // The fixed height keeps the picture from moving up and down with the footballer.
        var at = target.Position.WithY(2.5f);
        Transform.Position = at + from;
        // Looking along -from points the camera back at the target. The close-up stands at height
        // 5 and looks at 4.9 instead, so it sees the upper body almost level.
        Transform.Rotation = Maths.Look(view == views.Length - 1 ? at.WithY(4.9f) - Transform.Position : -from);
    }
}

/// <summary>
/// Keys: WASD run, Shift sprint, Ctrl walk; 1-6 pass, F1-F5 shoot in several directions; ZXCVBN tricks; T prepare a
/// throw-in, then throw; G tackle, H slide, Y stagger, U fall, I celebrate, O despair; P ball to the player, M to the
/// opponent; Backspace stop the action. Gamepad: the stick aims; right shoulder sprint, left tackle; left trigger
/// slide, right throw in; pressed sticks celebrate and despair.
/// </summary>
sealed class FigureSceneControls : Component
{
    /// <summary>
    /// Angles are in degrees from the direction in which the player faces. The position in the list
    /// decides the key: 1 passes straight ahead, 4 passes backwards.
    /// </summary>
    static readonly float[] passAngles = [0, 30, 90, 180, -90, -170];
    static readonly float[] shotAngles = [20, -20, 90, -90, 180];
    /// <summary>
    /// The position of a key in this list is the trick number given to DoTrick, so reordering the
    /// keys changes which trick they start.
    /// </summary>
    static readonly Key[] trickKeys = [Key.Z, Key.X, Key.C, Key.V, Key.B, Key.N];

    public SoccerPlayer player = null!;
    public SoccerPlayer opponent = null!;
    bool isReadyToThrow;
    bool isCelebrating;
    bool isDespairing;

    /// <summary>
    /// The cast throws if the player has another kind of controller, so these controls work only
    /// with a NewPlayerController.
    /// </summary>
    NewPlayerController Controller => (NewPlayerController)player.Controller;

    protected override void OnStart()
    {
        foreach (var one in new[] { player, opponent })
        {
            one.SetPosition(one.Position, true);
        }
        player.SetIsPlayerControlled(true);
        player.SetShotPower(.5f);
        Controller.EnableArrow(true);
        Controller.SmeroveSipky?.ToggleSipkaEnabled(true);
        Controller.Indicators?.SetIsTackler(true);
    }

    protected override void OnUpdate()
    {
        var stick = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical"));
        // Ignores a stick tilted by .1 or less, since .1 squared is .01. This also keeps Move from
        // normalising a vector of length zero.
        bool isSteered = stick.LengthSquared() > .01f;
        Move(stick, isSteered);
        PlayByKeys();
        // Converts the stick's direction to an angle from the player's facing direction, which is
        // what TargetAt expects. Without steering the angle is 0, so the ball goes straight ahead.
        PlayByGameButtons(isSteered ? Maths.SignedAngle(player.Transform.Forward, stick, Vector3.UnitY) : 0);
        ThrowIn();
        HandleDuels();
        HandleEmotions();
    }

    void Move(Vector3 stick, bool isSteered)
    {
        Controller.UpdateSprint(Input.Held(Key.Shift) || Input.Held(Key.PadShoulderRight));
        if (Input.Held(Key.Control))
        {
            Controller.Walk();
        }
        if (isSteered && player.CanMove)
        {
            // The direction is normalised, so a stick tilted halfway asks for the same movement as
            // one tilted fully.
            Controller.InputMovePlayerTo(-stick.Normalised(), allowSprint: true, isDirection: true);
        }
    }

    void PlayByKeys()
    {
        for (int i = 0; i < passAngles.Length; i++)
        {
            // Adding i to the first key relies on the digit keys having consecutive values in Key;
            // the loop below relies on the same for the function keys.
            if (Input.Pressed(Key.Digit1 + i))
            {
                Pass(passAngles[i]);
            }
        }
        for (int i = 0; i < shotAngles.Length; i++)
        {
            if (Input.Pressed(Key.F1 + i))
            {
                Shoot(shotAngles[i]);
            }
        }
        for (int i = 0; i < trickKeys.Length; i++)
        {
            // The check comes before the lock, so a key pressed while no trick is possible leaves
            // the player unlocked.
            if (Input.Pressed(trickKeys[i]) && Controller.CanSpecialMove)
            {
                player.Lock(true);
                Controller.DoTrick(i);
            }
        }
    }

    void PlayByGameButtons(float angle)
    {
        if (Input.Pressed("Pass"))
        {
            Pass(angle);
        }
        if (Input.Pressed("Shoot"))
        {
            Shoot(angle);
        }
        if (Input.Pressed("Special") && Controller.CanSpecialMove)
        {
            player.SpecialMove();
        }
    }

    /// <summary>
    /// A press without the ball, or while passing is not possible, is dropped and not remembered
    /// for later. Shoot follows the same rule but aims 60 units away instead of 25.
    /// </summary>
    void Pass(float angle)
    {
        if (player.HasBall && player.CanPass)
        {
            player.PassBall(TargetAt(angle, 25));
        }
    }

    void Shoot(float angle)
    {
        if (player.HasBall && player.CanShoot)
        {
            player.ShootBall(TargetAt(angle, 60));
        }
    }

    void ThrowIn()
    {
        if (!Input.Pressed(Key.T) && !Input.Pressed(Key.PadTriggerRight))
        {
            return;
        }
        // One key serves both steps: the first press starts the throwing pose, the second throws
        // the ball 25 units ahead, and the third prepares again.
        if (!isReadyToThrow)
        {
            Controller.ThrowAnim(default, true);
        }
        else
        {
            player.ThrowBall(TargetAt(0, 25));
        }
        isReadyToThrow = !isReadyToThrow;
    }

    void HandleDuels()
    {
        if (Input.Pressed(Key.G) || Input.Pressed(Key.PadShoulderLeft))
        {
            // A standing tackle names the opponent as its target first. The argument of
            // TacklePlayer is false here and true for a slide.
            player.SetTackleTarget(opponent);
            player.TacklePlayer(false);
        }
        if (Input.Pressed(Key.H) || Input.Pressed(Key.PadTriggerLeft))
        {
            player.TacklePlayer(true);
        }
        // The ball is looked up at the moment of the press, and nothing happens if there is none.
        if ((Input.Pressed(Key.P) || Input.Pressed(Key.PadSelect)) && Ball.Instance is { } ball)
        {
            player.GiveBall(ball);
        }
        if (Input.Pressed(Key.M) && Ball.Instance is { } his)
        {
            opponent.GiveBall(his);
        }
    }

    void HandleEmotions()
    {
        if (Input.Pressed(Key.Y))
        {
            Controller.Stagger(false);
        }
        if (Input.Pressed(Key.U))
        {
            Controller.Stagger(true);
        }
        if (Input.Pressed(Key.I) || Input.Pressed(Key.PadLeftStickPress))
        {
            // The assignment flips the flag and passes on its new value, so the first press starts
            // the celebration and the next one ends it. Despair below works in the same way.
            Controller.Celebrate(isCelebrating = !isCelebrating, false, 0);
        }
        if (Input.Pressed(Key.O) || Input.Pressed(Key.PadRightStickPress))
        {
            Controller.Cry(isDespairing = !isDespairing, false, 0);
        }
        if (Input.Pressed(Key.Backspace))
        {
            Controller.ForceStopAnimations();
        }
    }

    /// <summary>
    /// Turns the facing direction by the angle around the vertical axis and goes that far from the
    /// player, at the height of a resting ball. A player at the origin who faces +Z gets (0,
    /// BallRadius, 25) for angle 0 and distance 25.
    /// </summary>
    Vector3 TargetAt(float angle, float distance) =>
        player.Position.WithY(PitchDimensions.BallRadius)
        + Vector3.Transform(player.Transform.Forward, Maths.Yaw(angle)) * distance;
}
