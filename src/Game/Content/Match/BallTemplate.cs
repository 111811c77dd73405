namespace Strikora.Content;

/// <summary>The ball as physics knows it, and its template. How it flies, bounces and rests is all decided here.</summary>
public static class BallTemplate
{
    public const float Bounciness = .9f, Friction = .3f;
    /// <summary>How far around it players reach for a free ball.</summary>
    const float Reach = 1.2f;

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
        root.Add<PhysicsBallMovement>(m => m.defaultY = Core.BallZeroY);
        var reach = new SceneObject("Reach", root.Transform) { Layer = Layers.Ball }.Add<SphereCollider>(s => (s.Radius, s.IsTrigger) = (Reach, true));
        root.Add<Ball>(b =>
        {
            (b.type, b.obtainCollider) = (FieldObjectType.Ball, reach);
            b.trajectoryData = Definitions.Load<TrajectorySampleData>("penaltyFlights");
            (b.brankarMask, b.fieldPlayerMask) = (LayerMask.Of(Layers.Brankar), LayerMask.Of(Layers.FieldPlayer));
            (b.vBrankeMask, b.zaBrankouMask, b.autMask) = (LayerMask.Of(Layers.VBranke), LayerMask.Of(Layers.ZaBrankou), LayerMask.Of(Layers.Aut));
            b.inAirRaycastMask = Layers.Solid;
        });
    }
}
