/*
 * Builds the stadium bowl, then a camera, a trigger box as the goal, a solid box with a dummy as
 * the keeper, and the ball. All of them are placed relative to the goal line at positive X, with
 * the camera looking along that axis. The shot itself is left to the Lopta component, which
 * receives the target, the four input fields and the power meter from here.
 */
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Development scene for trying out shots at a goal, with a training dummy in place of the goalkeeper. Hold the mouse
/// button to shoot.
/// </summary>
static class TestBallScene
{
    /// <summary>
    /// Distance of the ball from the goal line. The camera stands another 16 units back, so
    /// changing this moves both.
    /// </summary>
    const float Distance = 35;

    [DevelopmentScene("test ball")]
    static IEnumerator<Wait> Build(Scene scene)
    {
        for (var stadium = StadiumScene.BuildBowl(scene); stadium.MoveNext(); )
        {
            yield return stadium.Current;
        }
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(PitchDimensions.HalfLength - Distance - 16, 6, 0);
        eye.Transform.Rotation = Maths.Rotation(6, 90, 0);
        eye.Add(new Camera { IsMain = true });

        // The box is 1 deep and its centre lies 1 behind the line, so it begins half a unit past
        // the line. As a trigger it reports the ball without stopping it.
        var goal = AddBox(
            "Branka",
            new(PitchDimensions.HalfLength + 1, PitchDimensions.GoalHeight / 2, 0),
            new(1, PitchDimensions.GoalHeight, 22)
        );
        goal.IsTrigger = true;
        // The centre is at ground level and the box is twice the figure's height, so its upper
        // half covers the dummy from the ground to its head. In Z it reaches from 6 to 8, off the
        // middle of the goal.
        var keeper = AddBox(
            "Brankar",
            new(PitchDimensions.HalfLength - 2, 0, 7),
            new(1, 2 * PitchDimensions.FigureHeight, 2)
        );
        keeper.Object.Add(new PropRenderer { Model = "dummy" });
        AddBall(goal.Transform);
    }

    static BoxCollider AddBox(string tag, Vector3 centre, Vector3 size)
    {
        // One string serves as both the name and the tag, so renaming a box also changes the tag
        // by which it can be found.
        var box = new SceneObject(tag) { Tag = tag, Layer = Layers.GoalFrame };
        box.Transform.Position = centre;
        return box.Add(new BoxCollider { Size = size });
    }

    static void AddBall(Transform target)
    {
        var canvas = new ScreenCanvas(new SceneObject("Settings")) { Shown = true };
        var meter = ScreenCanvas.CreateOverlay(canvas.Owner, CanvasOrder.Score, shown: true);
        // The marker is a child of the target, so its position is relative to the goal box.
        var marker = new SceneObject("Target", target).Add(
            new SpriteRenderer { Texture = ParticleTextures.Star, Size = new(4) }
        );
        marker.Transform.Rotation = Maths.Yaw(90); // faces the camera

        var root = new SceneObject("Test ball") { Layer = Layers.Ball };
        // Raised by one radius, so that the collider touches the ground at height 0.
        root.Transform.Position = new(PitchDimensions.HalfLength - Distance, PitchDimensions.BallRadius, 0);
        root.Add(new SphereCollider { Radius = PitchDimensions.BallRadius });
        // Kinematic at first, so gravity does not move the ball while that flag is set. Continuous
        // detection keeps a fast ball from skipping the boxes, which are only 1 unit deep, between
        // two physics steps.
        root.Add(
            new RigidBody
            {
                Mass = PitchDimensions.BallMass,
                Drag = PitchDimensions.BallDrag,
                UsesContinuousDetection = true,
                IsKinematic = true,
            }
        );
        var look = new MeshBuilder();
        // Drawn at one and a half times the collider's radius, so the visible ball is larger than
        // the one that collides.
        look.AddSphere(Vector3.Zero, 1.5f * PitchDimensions.BallRadius, 10, 14, Colour.White, MeshBuilder.FullyLit);
        root.Add(new MeshRenderer { Mesh = look.ToMesh(), Material = new Material("plain") });
        var ball = root.Add(
            new Lopta
            {
                target = target,
                targetMarker = marker,
                angleInput = AddField(canvas, 0, "Elevation", "40"),
                curveInput = AddField(canvas, 1, "Curve", "0"),
                offsetInput = AddField(canvas, 2, "Aside", "0"),
                offsetYInput = AddField(canvas, 3, "Above", "0"),
                shotPowerCanvas = meter,
                shotPower = meter.Add(
                    new Image(Place.Bottom(0, 60, 140, 140), "disc", Colours.Shop) { Kind = ImageKind.FilledClockwise }
                ),
            }
        );
        canvas.Add(new Button(Place.TopRight(40, 40, 260, 70), "Reset")).Clicked += ball.ResetClicked;
    }

    static TextField AddField(Canvas canvas, int index, string name, string value)
    {
        // Rows are 68 high and start 76 apart, which leaves gaps of 8: the indices 0 to 3 give
        // tops at 40, 116, 192 and 268.
        var row = canvas.Add(new Shape(Place.TopLeft(40, 40 + index * 76, 380, 68), Colours.Dark));
        row.AddLabel(Place.Fill(left: 16), TextStyle.Row).Text = name;
        return row.Add(new TextField(Place.RightColumn(0, 0, 0, 160), value));
    }
}
