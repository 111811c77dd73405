/*
 * Builds four development scenes, each with one footballer and a different way to control it. Two
 * use the field player's own state machine, and the other two assemble a small machine from the
 * parameters of the controller they try out. All get their figure from NewFigure and then add
 * components to the object that holds its animator. State and event handler names in the machines
 * must match those the controllers use.
 */
using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>A scene with one footballer for each prototype of a player's controller.</summary>
static class PrototypeScenes
{
    const float TransitionSeconds = .2f;
    const float SharpTurnDegrees = 135;

    static ClipFile Clips => FootballerModel.Clips;

    [DevelopmentScene("stick to animator")]
    static void BuildStickToAnimatorScene(Scene scene)
    {
        var (parts, camera) = NewFigure(FootballerModel.FieldPlayerStateMachine);
        // Components go on the animator's object, because controllers such as
        // NewCharacterController look for the animator on their own object.
        var root = parts.FigureAnimator.Object;
        root.Add<RootMotionFollower>();
        root.Add(
            new NewInputManager
            {
                movementCamera = camera,
                playerAnimator = parts.FigureAnimator,
                playerTransform = root.Transform,
            }
        );
    }

    [DevelopmentScene("test driver")]
    static void BuildKeyControlledScene(Scene scene)
    {
        var root = NewFigure(FootballerModel.FieldPlayerStateMachine).Parts.FigureAnimator.Object;
        root.Add<RootMotionFollower>();
        root.Add<NewCharacterController>();
    }

    [DevelopmentScene("locomotion prototype")]
    static void BuildLocomotionScene(Scene scene)
    {
        var machine = new AnimationStateMachine(Clips.Skeleton, TestController.Parameters);
        var layer = machine.AddLayer("movement");
        // Compares squared stick deflection with .2, so running starts at a deflection of about
        // .45. The way back to idle needs a value below .2, and at exactly .2 the state doesn't
        // change.
        var moves = TestController.Speed > TestController.MinRunningSpeed;
        layer.AddState("Idle", Clips["idle"]);
        Add(
            "Locomotion",
            new Blend(
                TestController.LeftRightBlend,
                (-1, Clips["run_left"]),
                (0, Clips["run"]),
                (1, Clips["run_right"])
            )
        );
        // Pivots cover turns of more than 135 degrees to either side. At 150 degrees, a standing
        // figure goes to IdlePivotR, then to its pause, then to Idle. Smaller angles are left to
        // the running blend and the controller's own rotation.
        AddPivot("Idle", "IdlePivotL", "IdleTurnLeft", TestController.TurnAngle < -SharpTurnDegrees);
        AddPivot("Idle", "IdlePivotR", "IdleTurnRight", TestController.TurnAngle > SharpTurnDegrees);
        // TestController recognises the four pivot states by the hashes of these names, so rename
        // them in both places.
        AddPivot("Locomotion", "LocomotionPivotL", "TurnLeft", TestController.TurnAngle < -SharpTurnDegrees);
        AddPivot("Locomotion", "LocomotionPivotR", "TurnRight", TestController.TurnAngle > SharpTurnDegrees);
        layer.AddTransition("Idle", "Locomotion", TransitionSeconds, moves);
        layer.AddTransition(
            "Locomotion",
            "Idle",
            TransitionSeconds,
            TestController.Speed < TestController.MinRunningSpeed
        );

        var root = NewFigure(machine).Parts.FigureAnimator.Object;
        root.Add<RootMotionFollower>();
        root.Add<TestController>();

        // The dispatcher tells TestController when the state is entered and left, and entering
        // turns root motion on. Idle and the pauses have no dispatcher, so the controller doesn't
        // count them as active states.
        void Add(string state, Motion motion) =>
            layer.AddState(state, motion, behaviour: () => new AnimatorDispatcher { keepRootMotion = true });

        // Adds a pivot state and the pause after it. Pivots from running end in Idle as well, from
        // where the speed condition starts Locomotion again.
        void AddPivot(string from, string state, string clip, Condition when)
        {
            Add(state, Clips[clip]);
            layer.AddTransition(from, state, TransitionSeconds, when);
            // A short pause after a turn gives the controller time to update the angle. Without it, the figure would turn
            // again.
            layer.AddState(state + " done", Clips["idle"]);
            layer.AddExitTransition(state, .9f, state + " done", TransitionSeconds);
            layer.AddExitTransition(state + " done", .05f, "Idle", TransitionSeconds);
        }
    }

    /// <summary>The footballer runs to where the user clicks. Space passes.</summary>
    [DevelopmentScene("path prototype")]
    static void BuildPathScene(Scene scene)
    {
        var machine = new AnimationStateMachine(Clips.Skeleton, RaycastingScript.Parameters);
        var layer = machine.AddLayer("movement");
        layer.AddState("idle", Clips["idle"]);
        layer.AddState("run", Clips["run"]);
        // The clip's step event calls SetTurn, which rotates the player and lets the agent go. The
        // ball leaves the foot by an event in the pass clip in the same way.
        layer.AddState("turn", Clips["TurnRight"].WithEventHandlers("step", "SetTurn"));
        layer.AddState("pass", Clips["prihravka"].WithEventHandlers("PassingBall", "Pass"));
        layer.AddTransitionFromAnyState("turn", TransitionSeconds, RaycastingScript.Turn);
        layer.AddTransitionFromAnyState("pass", TransitionSeconds, RaycastingScript.Passing);
        layer.AddTransition("idle", "run", TransitionSeconds, RaycastingScript.StartRunning);
        layer.AddTransition("run", "idle", TransitionSeconds, RaycastingScript.StopRunning);
        // Turning leads to running after 60 % of the clip without a trigger, while passing returns
        // to idle.
        layer.AddExitTransition("turn", .6f, "run", TransitionSeconds);
        layer.AddExitTransition("pass", .9f, "idle", TransitionSeconds);

        var parts = NewFigure(machine).Parts;
        var root = parts.FigureAnimator.Object;
        // RaycastingScript looks for the agent on its own object when it starts.
        root.Add<PathAgent>();
        var player = root.Add(
            new RaycastingScript
            {
                BallTransform = parts.AddPoint("ball", 0, PitchDimensions.BallRadius, 2.2f),
                ball = NewBall(),
            }
        );
        root.Add(new MouseControl { player = player });
    }

    /// <summary>
    /// The ball has a solid collider for physics and a larger trigger on a child object, by which a
    /// player picks it up.
    /// </summary>
    static RigidBody NewBall()
    {
        var ball = new SceneObject("Ball") { Layer = Layers.Ball };
        ball.Transform.Position = new(0, PitchDimensions.BallRadius, 8);
        ball.Add(new SphereCollider { Radius = PitchDimensions.BallRadius });
        ball.Add(new PropRenderer { Model = "ball_match" });
        // The child needs the ball's layer too, because RaycastingScript ignores colliders on
        // other layers.
        new SceneObject("Reach", ball.Transform) { Layer = Layers.Ball }.Add(
            new SphereCollider { Radius = BallTemplate.PickUpRadius, IsTrigger = true }
        );
        return ball.Add(
            new RigidBody
            {
                Mass = PitchDimensions.BallMass,
                Drag = PitchDimensions.BallDrag,
                AngularDrag = PitchDimensions.BallAngularDrag,
            }
        );
    }

    /// <summary>
    /// Also returns the camera, since the stick scene needs it to read directions.
    /// </summary>
    static (FigureParts Parts, Camera Camera) NewFigure(AnimationStateMachine machine)
    {
        var root = new SceneObject("Player");
        root.Transform.Position = new(0, FigureParts.RootHeight, 0);
        var parts = new FigureParts(root, isKeeper: false, machine);
        return (parts, FigureScene.ShowFigure(parts.FigureRenderer));
    }

    sealed class MouseControl : Component
    {
        public required RaycastingScript player;

        protected override void OnUpdate()
        {
            if (Input.Pressed(Key.Space))
            {
                player.PassAnim();
            }
            // Accepts only rays that point downwards, which excludes a division by zero for level
            // ones.
            if (
                Input.PointerPressed
                && Camera.Main!.ScreenToRay(Input.PointerPosition) is (var from, { Y: < 0 } direction)
            )
            {
                // Finds where the ray meets the ground at height 0. From height 10 with a
                // direction of -.5 in Y, the factor is -20, so the point is 20 directions along
                // the ray.
                player.MovePlayerTo(from - direction * (from.Y / direction.Y));
            }
        }
    }
}
