using Engine.Animation;
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Scenes that show the inner state of a player's controller.</summary>
static class InspectionScenes
{
    static readonly DebugAnimatorParam[] numericParams =
    [
        DebugAnimatorParam.Direction,
        DebugAnimatorParam.Speed,
        DebugAnimatorParam.Angle,
        DebugAnimatorParam.TurnDot,
        DebugAnimatorParam.XDot,
        DebugAnimatorParam.ZDot,
    ];

    /// <summary>
    /// A match with the values of one player on a panel, a label with the state above each field player, and a button that
    /// makes the user's player stagger. Z selects the user's player for the panel.
    /// </summary>
    [DevelopmentScene("inspect")]
    static void BuildInspectedMatch(Scene scene)
    {
        var owner = new SceneObject("Inspection");
        owner.KeepAcrossScenes();
        var canvas = new ScreenCanvas(owner, CanvasOrder.Bubble) { Shown = true, TakesFocus = false };
        owner.Add(
            new DebugAnimator
            {
                valuesParent = canvas.Add(new Shape(Place.TopRight(20, 130, 0, 0), new Colour(0, 0, 0, 190))),
                values = [.. Enum.GetValues<DebugAnimatorParam>().Skip(1).Select(Row)],
            }
        );
        var tripper = owner.Add<DebugPlayer>();
        canvas.Add(new Button(Place.TopLeft(20, 150, 260, 70), "Stagger")).Clicked += tripper.PlayerStagger;
        MatchScenes.ChangeEveryMatch(match => match.playerTemplate = WithStateLabel(PlayerTemplates.FieldPlayer));
        MatchScenes.PlayMatch(scene);

        static DebugAnimatorValue Row(DebugAnimatorParam param) =>
            new(param, numericParams.Contains(param) ? DebugAnimatorParamType.Float : DebugAnimatorParamType.Bool);
    }

    static Template WithStateLabel(Template playerTemplate) =>
        playerTemplate.ExtendedBy(root =>
        {
            var sign = new SceneObject("State", root.Transform);
            sign.Transform.LocalPosition = new(0, PitchDimensions.FigureHeight + 2, 0);
            var dot = new SceneObject("Side", sign.Transform);
            dot.Transform.LocalPosition = new(0, 1.4f, 0);
            sign.Add(
                new PlayerDebugLocal
                {
                    label = sign.Add(new WorldText { Height = 1.4f }),
                    marker = dot.Add<SpriteRenderer>(),
                }
            );
        });

    /// <summary>A footballer whose movement the keys of <see cref="ForcedMovement"/> control.</summary>
    [DevelopmentScene("forced movement")]
    static void BuildForcedMovement(Scene scene)
    {
        var clips = FootballerModel.Clips;
        var machine = FootballerStateMachine.Build(clips);
        var move = machine.Layers[0];
        move.AddState(
            "forced strafing",
            new DirectionalBlend(
                FigureParameters.ForcedStrafeX,
                FigureParameters.ForcedStrafeZ,
                clips["guard"],
                clips["guard_forward"],
                clips["guard_back"],
                clips["guard_left"],
                clips["guard_right"]
            )
        );
        move.AddState(
            "forced locomotion",
            new Blend(
                FigureParameters.ForcedSpeed,
                (0, clips["idle"]),
                (.5f, clips["jog"]),
                (1, clips["run"]),
                (2, clips["sprint"])
            )
        );
        Force("forced strafing", FigureParameters.ForcedStrafing);
        Force("forced locomotion", FigureParameters.ForceLocomotion);

        var player = PlayerTemplates
            .FieldPlayer.ExtendedBy(root => root.Get<Animator>()!.Machine = machine)
            .Create<SoccerPlayer>();
        player.Object.Add<ForcedMovement>();
        FigureScene.ShowFigure(player.look!);

        void Force(string state, FlagParameter flag)
        {
            move.AddTransition("Idle", state, .2f, flag);
            move.AddTransition(state, "Idle", .2f, !flag);
        }
    }

    /// <summary>
    /// A goalkeeper's dive, frozen to compare the body with the recorded curves of its movement. The stick selects the
    /// moment.
    /// </summary>
    [DevelopmentScene("curves")]
    static void BuildDiveCurves(Scene scene)
    {
        const float DiveLength = 5;
        var keeper = FirstGenerationTemplates.LoneGoalkeeper.Create<Brankar>(rotation: Maths.Yaw(180));
        keeper.Get<BrankarController>()!.CompleteBlock = true;
        var preview = keeper.Object.Add(new ProceduralTest { testAnimationState = "dive", xScale = DiveLength });
        keeper.Object.Add(new AnimationTimeControl { preview = preview });
        FigureScene.ShowFigure(keeper.look!, follow: false);
    }

    /// <summary>Shows the colours of all weights from 0 to 1, as markers along a curve.</summary>
    [DevelopmentScene("weights on a curve")]
    static void BuildWeightMarkers(Scene scene)
    {
        const int Steps = 12;
        FigureScene.AddSurroundings();
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(-30, 12, 0);
        eye.Transform.Rotation = Maths.Rotation(12, 90, 0);
        eye.Add(new Camera { IsMain = true });

        var start = new Vector3(0, 6, -12);
        var end = new Vector3(0, 6, 12);
        var (first, second) = Bezier.SetBezierControlPoints(start, end);
        for (int step = 0; step <= Steps; step++)
        {
            float share = (float)step / Steps;
            var marker = new SceneObject("Weight");
            marker.Transform.Position = Bezier.GetPoint(start, first, second, end, share);
            marker.Add(new Weight { weight = share });
        }
    }

    sealed class AnimationTimeControl : Component
    {
        public required ProceduralTest preview;

        protected override void OnUpdate() =>
            preview.animationNormalizedTime = Maths.Clamp01(
                preview.animationNormalizedTime + Input.Axis("Horizontal") * Time.Delta / 2
            );
    }
}
