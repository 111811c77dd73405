using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Content;

/// <summary>
/// The footballers that teams and levels create. On one object stand body, controller and state machine; what is seen,
/// held or marked hangs in it.
/// </summary>
public static class PlayerTemplates
{
    /// <summary>His root stands a little above the grass.</summary>
    const float RootHeight = .25f;

    /// <summary>With the ball he runs a little slower, or nobody would ever catch him.</summary>
    const float PaceWithBall = .85f;

    public static readonly Template FieldPlayer = new(
        "Field player",
        root => Build(root, FieldObjectType.FieldPlayer, dummy: false)
    );
    public static readonly Template Goalkeeper = new(
        "Goalkeeper",
        root => Build(root, FieldObjectType.Goalkeeper, dummy: false)
    );

    /// <summary>Stands in goal where the rules want no goalkeeper.</summary>
    public static readonly Template DummyGoalkeeper = new(
        "Dummy goalkeeper",
        root => Build(root, FieldObjectType.Goalkeeper, dummy: true)
    );

    static void Build(SceneObject root, FieldObjectType type, bool dummy)
    {
        bool keeper = type == FieldObjectType.Goalkeeper;
        root.Layer = keeper ? Layers.Brankar : Layers.FieldPlayer;
        var figure = root.Add<Animator>(a =>
        {
            a.Machine = keeper ? FootballerModel.Keeper : FootballerModel.Field;
            a[Signals.Habit] = Chance.Range(0, 3);
        });
        root.Add(new RigidBody { IsKinematic = true });
        var body = root.Add(
            new CapsuleCollider
            {
                Radius = .7f,
                Height = Sheet.FigureHeight,
                Center = new(0, Sheet.FigureHeight / 2 - RootHeight, 0),
            }
        );
        root.Add<Regions>();
        root.Add<AIController>();

        Transform Point(string name, float x, float y, float z)
        {
            var point = new SceneObject(name, root.Transform);
            point.Transform.LocalPosition = new(x, y - RootHeight, z);
            return point.Transform;
        }

        var look = Point("look", 0, 4.8f, 20);
        var ball = Point("ball", 0, Sheet.BallRadius, 1.2f);
        if (keeper)
        {
            root.Add<NewBrankarController>(c =>
            {
                Equip(c);
                c.ballAnchorLeftHand = c.ballAnchorRightHand = ball;
                KeeperReach.Equip(c, root, body);
            });
        }
        else
        {
            root.Add<NewPlayerController>(Equip);
        }
        root.Add(new PlayerIK { lookTarget = look });

        var seen = new SceneObject("figure", root.Transform);
        seen.Transform.LocalPosition = new(0, -RootHeight, 0);
        // The model counts x to its own left.
        seen.Transform.LocalScale = new Vector3(-1, 1, 1) * Sheet.UnitsPerMetre;
        var dress = seen.Add(
            new FootballerRenderer
            {
                Figure = figure,
                IsKeeper = keeper,
                Material = FootballerRenderer.NewShirt(),
            }
        );

        root.Add(
            new SoccerPlayer
            {
                type = type,
                generation = PlayerGeneration.Second,
                isDummy = dummy,
                look = dress,
            }
        );

        void Equip(NewPlayerController c)
        {
            c.animator = figure;
            c.playerCollider = body;
            c.lookTarget = look;
            c.ballAnchorRootMotion = ball;
            c.defaultY = RootHeight;
            c.movementPenaltyWithBall = PaceWithBall;
            c.trophyLocator = Point("trophy", 0, 6.4f, .7f);
            c.selectorTransform = Point("selector", 0, 7, 0);
            c.cameraTransform = Point("camera", 0, RootHeight, 0);
            var shadow = Point("tien", 0, .02f, 0);
            c.tien = shadow;
            var marks = Point("marks", 0, .03f, 0);
            c.indicators = marks.Object.Add(
                new TackleIndicators
                {
                    tackler = GroundMarks.Lay(marks, "tackler", GroundMarks.Tackler, new(255, 255, 255, 210), 3.4f, 0),
                    tacklee = GroundMarks.Lay(marks, "tacklee", GroundMarks.Tacklee, new(255, 84, 60, 230), 4.2f, 0),
                }
            );
            var arrows = Point("chevrons", 0, .035f, 0);
            SpriteRenderer Chevron(int i) =>
                GroundMarks.Lay(
                    arrows,
                    "chevron",
                    GroundMarks.Chevron,
                    Sipka.Rested,
                    1.5f,
                    0,
                    new(0, 0, 2.2f + i * .75f)
                );
            c.smeroveSipky = arrows.Object.Add(
                new Sipka
                {
                    prvaSipka = Chevron(0),
                    druhaSipka = Chevron(1),
                    tretiaSipka = Chevron(2),
                }
            );
        }
    }
}
