/*
 * Poses a figure at a chosen fraction of an animation state and displaces it by the curves
 * recorded for that state. OnEnabled takes the start position, axes and yaw, which OnUpdate uses
 * as the fixed base for every pose. The animator and the curve client are looked up once in
 * OnWake. While a pose is held, the animator's speed is 0, and OnDisabled puts back the speed read
 * in OnEnabled.
 */
using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Freezes a figure at one moment of a dive, to check that the body fits the recorded curves of its movement. Needs the
/// figure's controller on the same object.
/// </summary>
public sealed class ProceduralTest : Component
{
    public string testAnimationState = "";

    /// <summary>Fraction (0 to 1) of the animation at which the figure is frozen.</summary>
    public float animationNormalizedTime;
    public bool changePosition = true;
    public bool xAxis = true;
    public bool yAxis = true;
    public bool zAxis = true;
    public bool changeRotation;
    public float xScale = 1;
    public float yScale = 1;
    public float zScale = 1;

    Animator? figure;
    IProceduralTestClient? client;
    ProceduralAnimation? record;
    Vector3 start;
    Vector3 right;
    Vector3 up;
    Vector3 forward;
    float yaw;
    float speed;
    int layer;

    protected override void OnWake()
    {
        figure = Get<Animator>();
        client = Get<IProceduralTestClient>();
    }

    protected override void OnEnabled()
    {
        if (figure == null)
        {
            return;
        }
        speed = figure[figure.Machine.Speed!];
        record = client?.GetAnimationByHash(Maths.Hash(testAnimationState));
        // The index is -1 if no layer has a state of this name, and OnUpdate then does nothing.
        layer = figure.Machine.Layers.FindIndex(l => l.States.Exists(s => s.Name == testAnimationState));
        start = Transform.Position;
        yaw = Transform.Angles.Y;
        right = Transform.Right;
        up = Transform.Up;
        forward = Transform.Forward;
    }

    protected override void OnUpdate()
    {
        if (record == null || figure == null || layer < 0)
        {
            return;
        }
        float t = animationNormalizedTime;
        if (changePosition)
        {
            // Position is computed from the start rather than the current place, so repeated
            // updates don't add up.
            Transform.Position =
                start
                + Along(xAxis, right, record.XCurve, xScale)
                + Along(yAxis, up, record.YCurve, yScale)
                + Along(zAxis, forward, record.ZCurve, zScale);
        }
        if (changeRotation)
        {
            Transform.Rotation = Maths.Yaw(yaw + record.YawAt(t));
        }
        // With both switches off, the animator keeps its own speed and state.
        if (!changePosition && !changeRotation)
        {
            return;
        }
        figure[figure.Machine.Speed!] = 0;
        figure.Play(layer, testAnimationState, t);

        // A missing curve counts as no movement. A curve value of .5 with a scale of 2 moves the
        // figure 1 unit along the axis.
        Vector3 Along(bool on, Vector3 axis, Curve? curve, float scale) =>
            on && curve != null ? axis * (curve.ValueAt(t) * scale) : Vector3.Zero;
    }

    protected override void OnDisabled()
    {
        record = null;
        figure?[figure.Machine.Speed!] = speed;
    }
}
