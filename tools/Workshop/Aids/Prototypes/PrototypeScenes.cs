using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>A scene with one footballer for each prototype of a player's controller.</summary>
static class PrototypeScenes
{
    const float Fade = .2f;
    const float SharpTurn = 135;

    static ClipFile Clips => FootballerModel.Clips;

    [DevelopmentScene("stick to animator")]
    static void StickToAnimator(Scene scene)
    {
        var (parts, camera) = Figure(FootballerModel.Field);
        var root = parts.Figure.Object;
        root.Add<RootMotion>();
        root.Add(
            new NewInputManager
            {
                movementCamera = camera,
                playerAnimator = parts.Figure,
                playerTransform = root.Transform,
            }
        );
    }

    [DevelopmentScene("test driver")]
    static void TestDriver(Scene scene)
    {
        var root = Figure(FootballerModel.Field).Parts.Figure.Object;
        root.Add<RootMotion>();
        root.Add<NewCharacterController>();
    }

    [DevelopmentScene("locomotion prototype")]
    static void Locomotion(Scene scene)
    {
        var machine = new Machine(Clips.Skeleton, TestController.Parameters);
        var layer = machine.Layer("movement");
        var moves = TestController.Speed > TestController.LocomotionThreshold;
        layer.State("Idle", Clips["idle"]);
        Add(
            "Locomotion",
            new Blend(TestController.Direction, (-1, Clips["run_left"]), (0, Clips["run"]), (1, Clips["run_right"]))
        );
        AddPivot("Idle", "IdlePivotL", "IdleTurnLeft", TestController.Angle < -SharpTurn);
        AddPivot("Idle", "IdlePivotR", "IdleTurnRight", TestController.Angle > SharpTurn);
        AddPivot("Locomotion", "LocomotionPivotL", "TurnLeft", TestController.Angle < -SharpTurn);
        AddPivot("Locomotion", "LocomotionPivotR", "TurnRight", TestController.Angle > SharpTurn);
        layer.Go("Idle", "Locomotion", Fade, moves);
        layer.Go("Locomotion", "Idle", Fade, TestController.Speed < TestController.LocomotionThreshold);

        var root = Figure(machine).Parts.Figure.Object;
        root.Add<RootMotion>();
        root.Add<TestController>();

        void Add(string state, Motion motion) =>
            layer.State(state, motion, behaviour: () => new AnimatorDispatcher { keepRootMotion = true });

        void AddPivot(string from, string state, string clip, Condition when)
        {
            Add(state, Clips[clip]);
            layer.Go(from, state, Fade, when);
            // After the turn comes a short pause, in which the angle is read again.
            layer.State(state + " done", Clips["idle"]);
            layer.End(state, .9f, state + " done", Fade);
            layer.End(state + " done", .05f, "Idle", Fade);
        }
    }

    /// <summary>The footballer runs to where the user clicks. Space passes.</summary>
    [DevelopmentScene("path prototype")]
    static void Path(Scene scene)
    {
        var machine = new Machine(Clips.Skeleton, RaycastingScript.Parameters);
        var layer = machine.Layer("movement");
        layer.State("idle", Clips["idle"]);
        layer.State("run", Clips["run"]);
        layer.State("turn", Clips["TurnRight"].Calling("step", "SetTurn"));
        layer.State("pass", Clips["prihravka"].Calling("PassingBall", "Pass"));
        layer.FromAny("turn", Fade, RaycastingScript.Turn);
        layer.FromAny("pass", Fade, RaycastingScript.Passing);
        layer.Go("idle", "run", Fade, RaycastingScript.Running);
        layer.Go("run", "idle", Fade, RaycastingScript.Stopped);
        layer.End("turn", .6f, "run", Fade);
        layer.End("pass", .9f, "idle", Fade);

        var parts = Figure(machine).Parts;
        var root = parts.Figure.Object;
        root.Add<PathAgent>();
        var player = root.Add(
            new RaycastingScript { BallTransform = parts.Point("ball", 0, Sheet.BallRadius, 2.2f), ball = PlainBall() }
        );
        root.Add(new Clicks { player = player });
    }

    static RigidBody PlainBall()
    {
        var ball = new SceneObject("Ball") { Layer = Layers.Ball };
        ball.Transform.Position = new(0, Sheet.BallRadius, 8);
        ball.Add(new SphereCollider { Radius = Sheet.BallRadius });
        ball.Add(new PropRenderer { Model = "ball_match" });
        new SceneObject("Reach", ball.Transform) { Layer = Layers.Ball }.Add(
            new SphereCollider { Radius = BallTemplate.Reach, IsTrigger = true }
        );
        return ball.Add(
            new RigidBody
            {
                Mass = Sheet.BallMass,
                Drag = Sheet.BallDrag,
                AngularDrag = Sheet.BallAngularDrag,
            }
        );
    }

    static (FigureParts Parts, Camera Camera) Figure(Machine machine)
    {
        var root = new SceneObject("Player");
        root.Transform.Position = new(0, FigureParts.RootHeight, 0);
        var parts = new FigureParts(root, isKeeper: false, machine);
        return (parts, FigureYard.Show(parts.Look));
    }

    sealed class Clicks : Component
    {
        public required RaycastingScript player;

        protected override void OnUpdate()
        {
            if (Input.Pressed(Key.Space))
            {
                player.PassAnim();
            }
            if (Input.PointerPressed && Camera.Main!.ScreenToRay(Input.Pointer) is (var from, { Y: < 0 } direction))
            {
                player.MovePlayerTo(from - direction * (from.Y / direction.Y));
            }
        }
    }
}
