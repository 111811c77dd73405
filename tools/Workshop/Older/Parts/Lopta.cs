using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Lopta: a ball for trying out shots. Press, hold for more power, and release. Text fields set elevation, curve and
/// aim.
/// </summary>
public sealed class Lopta : Component, ITriggerListener, IContactListener
{
    const float PowerPerSecond = 1.5f;
    const float DefaultElevation = 40;
    const float Near = 30;
    const float Far = 100;

    public float gravityModifier = 1;
    public required Transform target;
    public TextEntry? angleInput;
    public TextEntry? curveInput;
    public TextEntry? offsetInput;
    public TextEntry? offsetYInput;
    public Canvas? shotPowerCanvas;
    public Image? shotPower;
    public SpriteRenderer? targetMarker;

    RigidBody body = null!;
    Vector3 baseGravity;
    Vector3 resetPosition;
    Vector3 curve;
    bool moving;
    bool curving;
    bool firstHit;
    bool goalHit;
    bool pressed;
    float power;
    float released;

    public bool GoalHit => goalHit;

    protected override void OnWake()
    {
        body = Get<RigidBody>()!;
        baseGravity = Physics.Gravity;
        resetPosition = Transform.Position;
    }

    protected override void OnDestroyed() => Physics.Gravity = baseGravity;

    protected override void OnStart() => Show(aiming: false, flying: false);

    void Show(bool aiming, bool flying)
    {
        shotPowerCanvas?.Present = aiming;
        targetMarker?.Enabled = flying;
    }

    protected override void OnUpdate()
    {
        if (moving)
        {
            return;
        }
        if (Input.PointerPressed && !Game.IsPointerOverUi())
        {
            pressed = true;
            power = 0;
            Show(aiming: true, flying: false);
        }
        else if (pressed && Input.PointerHeld)
        {
            power = MathF.Min(1, power + PowerPerSecond * Time.UnscaledDelta);
        }
        else if (pressed)
        {
            pressed = false;
            released = power;
            Show(aiming: false, flying: true);
        }
        shotPower?.Amount = power;
    }

    protected override void OnFixedStep()
    {
        if (moving && curving)
        {
            body.AddImpulse(curve * Time.FixedStep);
        }
        if (moving || released <= 0)
        {
            return;
        }
        Fire(released);
        released = 0;
    }

    void Fire(float shot)
    {
        Physics.Gravity = baseGravity * gravityModifier;
        body.IsKinematic = false;
        moving = true;
        curving = true;
        firstHit = false;
        goalHit = false;
        curve = new(0, 0, Number(curveInput, 0));
        var way = target.Position - Transform.Position;
        float far = Maths.InverseLerp(Near, Far, way.Length());
        var aim = Transform.Position + way * Maths.Lerp(1.25f, 3, 1 - far);
        float elevation = Maths.Lerp(1, Maths.Lerp(20, Number(angleInput, DefaultElevation), far), shot);
        var velocity = FootballMath.NajdiVelocity(
            Transform.Position,
            aim,
            new(0, Number(offsetYInput, 0), Number(offsetInput, 0)),
            elevation,
            0,
            body.Drag
        );
        body.AddImpulse(velocity * Maths.Lerp(.2f, 1, shot) * body.Mass);
    }

    static float Number(TextEntry? field, float otherwise) =>
        float.TryParse(field?.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : otherwise;

    public void OnTriggerEnter(Collider own, Collider other)
    {
        if (other.Object.Tag == "Branka")
        {
            goalHit = true;
        }
    }

    public void OnContact(in Contact contact)
    {
        if (!moving || firstHit)
        {
            return;
        }
        firstHit = true;
        curving = false;
        if (contact.Other.Object.Tag != "Brankar")
        {
            return;
        }
        if (!goalHit)
        {
            Stop();
        }
    }

    void Stop()
    {
        body.Velocity = Vector3.Zero;
        body.IsKinematic = true;
        moving = false;
    }

    public void ResetClicked()
    {
        Stop();
        Transform.Position = resetPosition;
        Show(aiming: false, flying: false);
    }
}
