using Engine.Animation;
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Scenes that show the inner state of a player's controller.</summary>
static class InspectionScenes
{
    static readonly DebugAnimatorParam[] numbers =
    [
        DebugAnimatorParam.Direction,
        DebugAnimatorParam.Speed,
        DebugAnimatorParam.Angle,
        DebugAnimatorParam.TurnDot,
        DebugAnimatorParam.XDot,
        DebugAnimatorParam.ZDot,
    ];

    /// <summary>
    /// A match with the values of the user's player on a panel, a label with the state above each player, and a button
    /// that makes the user's player stagger.
    /// </summary>
    [DevelopmentScene("inspect")]
    static void Inspect(Scene scene)
    {
        var owner = new SceneObject("Inspection");
        owner.Keep();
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
        MatchScenes.Change(match => match.playerTemplate = Labelled(PlayerTemplates.FieldPlayer));
        MatchScenes.Try(scene);

        static DebugAnimatorValue Row(DebugAnimatorParam param) =>
            new(param, numbers.Contains(param) ? DebugAnimatorParamType.Float : DebugAnimatorParamType.Bool);
    }

    static Template Labelled(Template player) =>
        player.With(root =>
        {
            var sign = new SceneObject("State", root.Transform);
            sign.Transform.LocalPosition = new(0, Sheet.FigureHeight + 2, 0);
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
    static void Forced(Scene scene)
    {
        var clips = FootballerModel.Clips;
        var machine = Footballer.Build(clips);
        var move = machine.Layers[0];
        move.State(
            "forced strafing",
            new Compass(
                Signals.ForcedStrafX,
                Signals.ForcedStrafZ,
                clips["guard"],
                clips["guard_forward"],
                clips["guard_back"],
                clips["guard_left"],
                clips["guard_right"]
            )
        );
        move.State(
            "forced locomotion",
            new Blend(
                Signals.ForcedSpeed,
                (0, clips["idle"]),
                (.5f, clips["jog"]),
                (1, clips["run"]),
                (2, clips["sprint"])
            )
        );
        Force("forced strafing", Signals.ForcedStrafing);
        Force("forced locomotion", Signals.ForceLocomotion);

        var player = PlayerTemplates
            .FieldPlayer.With(root => root.Get<Animator>()!.Machine = machine)
            .Create<SoccerPlayer>();
        player.Object.Add<ForcedMovement>();
        FigureYard.Show(player.look!);

        void Force(string state, Flag flag)
        {
            move.Go("Idle", state, .2f, flag);
            move.Go(state, "Idle", .2f, !flag);
        }
    }

    /// <summary>A goalkeeper's dive along its recorded curves, held at the moment that the stick selects.</summary>
    [DevelopmentScene("curves")]
    static void Curves(Scene scene)
    {
        const float DiveLength = 5;
        var keeper = FirstGenerationTemplates.LoneGoalkeeper.Create<Brankar>(rotation: Maths.Yaw(180));
        keeper.Get<BrankarController>()!.CompleteBlock = true;
        var preview = keeper.Object.Add(new ProceduralTest { testAnimationState = "dive", xScale = DiveLength });
        keeper.Object.Add(new Scrubber { preview = preview });
        FigureYard.Show(keeper.look!, follow: false);
    }

    /// <summary>Weight markers from 0 to 1 along a curved path.</summary>
    [DevelopmentScene("weights on a curve")]
    static void Weights(Scene scene)
    {
        const int Steps = 12;
        FigureYard.Surroundings();
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(-30, 12, 0);
        eye.Transform.Rotation = Maths.Turn(12, 90, 0);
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

    sealed class Scrubber : Component
    {
        public required ProceduralTest preview;

        protected override void OnUpdate() =>
            preview.animationNormalizedTime = Maths.Clamp01(
                preview.animationNormalizedTime + Input.Axis("Horizontal") * Time.Delta / 2
            );
    }
}
