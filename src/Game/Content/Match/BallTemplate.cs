using Engine.Drawing;

namespace Strikora.Content;

/// <summary>The ball as physics knows it, and its template. How it flies, bounces and rests is all decided here.</summary>
public static class BallTemplate
{
    public const float Bounciness = .9f, Friction = .3f;
    /// <summary>How far around it players reach for a free ball.</summary>
    public const float Reach = 1.2f;

    static readonly Colour MarkerColour = new(255, 236, 120), RingColour = new(255, 255, 255);

    public static readonly Template Template = new("Ball", Build);

    static void Build(SceneObject root)
    {
        root.Layer = Layers.Ball;
        root.Add<SphereCollider>(s => (s.Radius, s.Surface) = (Sheet.BallRadius, new() { Bounciness = Bounciness, Friction = Friction }));
        root.Add<RigidBody>(b =>
        {
            (b.Mass, b.Drag, b.AngularDrag) = (Sheet.BallMass, Sheet.BallDrag, Sheet.BallAngularDrag);
            // Rolling at .3 units a second it spins with 1.2 radians.
            (b.SleepSpeed, b.SleepSpin) = (.3f, 1.5f);
            // Held until the match begins: it may lie on a stand for all to see.
            (b.IsKinematic, b.UseGravity) = (true, false);
        });
        root.Add<PhysicsBallMovement>(m =>
        {
            m.defaultY = Core.BallZeroY;
            // The faster a ball falls, the steeper a pass of the same pace; flatter ones run away from their receivers.
            (m.passLowMaxAngleByDistance, m.passHighMaxAngleByDistance) = (15, 45);
        });
        var reach = new SceneObject("Reach", root.Transform) { Layer = Layers.Ball }.Add<SphereCollider>(s => (s.Radius, s.IsTrigger) = (Reach, true));
        var ball = root.Add<Ball>(b =>
        {
            (b.type, b.obtainCollider) = (FieldObjectType.Ball, reach);
            b.trajectoryData = Definitions.Load<TrajectorySampleData>(TrajectorySampleData.AssetName);
            (b.brankarMask, b.fieldPlayerMask) = (LayerMask.Of(Layers.Brankar), LayerMask.Of(Layers.FieldPlayer));
            (b.vBrankeMask, b.zaBrankouMask, b.autMask) = (LayerMask.Of(Layers.VBranke), LayerMask.Of(Layers.ZaBrankou), LayerMask.Of(Layers.Aut));
            b.inAirRaycastMask = Layers.Solid;
        });
        Dress(ball);
    }

    /// <summary>All that is seen of it. What lies on the grass is no part of the ball, which rolls.</summary>
    static void Dress(Ball ball)
    {
        var leather = new SceneObject("Leather", ball.Transform);
        leather.Add<PropRenderer>(p => p.Model = "ball_match");
        leather.Add<BallLook>(l => l.ball = ball.Transform);

        ball.ballTargetMarker = GroundMarks.Lay(null, "Landing marker", GroundMarks.Tacklee, MarkerColour, 2.6f, 0).Transform;
        var ring = GroundMarks.Lay(null, "Ball ring", GroundMarks.Tackler, RingColour, 2.2f, 0);
        ring.Enabled = true;
        ring.Object.Add<UnderBall>(u => u.ball = ball);
        ring.Object.SetActive(false);
        ball.koliesko = ring.Object;
        var shadow = GroundMarks.Lay(null, "Ball shadow", GroundMarks.Blob, Colour.Black, 1.3f, 0);
        shadow.Enabled = true;
        shadow.Object.Add<FollowShadowBall>(f => f.ball = ball);
    }
}
