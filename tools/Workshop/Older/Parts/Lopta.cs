using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>
/// Lopta (ball): a ball for trying out shots. Hold the mouse button for more power, and release it to shoot. Text fields set
/// elevation, curve and aim.
/// </summary>
public sealed class Lopta : Component, ITriggerListener, IContactListener
{
    const float PowerPerSecond = 1.5f;
    const float DefaultElevationDegrees = 40;
    const float NearShotDistance = 30;
    const float FarShotDistance = 100;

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
    Vector3 curveForce;
    bool moving;
    bool isCurving;
    bool hasHitSomething;
    bool hasHitGoal;
    bool isPressed;
    float power;
    float releasedPower;

    public bool HasHitGoal => hasHitGoal;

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
        shotPowerCanvas?.IsOwnerEnabled = aiming;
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
            isPressed = true;
            power = 0;
            Show(aiming: true, flying: false);
        }
        else if (isPressed && Input.PointerHeld)
        {
            power = MathF.Min(1, power + PowerPerSecond * Time.UnscaledDelta);
        }
        else if (isPressed)
        {
            isPressed = false;
            releasedPower = power;
            Show(aiming: false, flying: true);
        }
        shotPower?.Amount = power;
    }

    protected override void OnFixedStep()
    {
        if (moving && isCurving)
        {
            body.AddImpulse(curveForce * Time.FixedStepSeconds);
        }
        if (moving || releasedPower <= 0)
        {
            return;
        }
        Shoot(releasedPower);
        releasedPower = 0;
    }

    void Shoot(float powerFraction)
    {
        Physics.Gravity = baseGravity * gravityModifier;
        body.IsKinematic = false;
        moving = true;
        isCurving = true;
        hasHitSomething = false;
        hasHitGoal = false;
        curveForce = new(0, 0, ReadNumber(curveInput, 0));
        var displacement = target.Position - Transform.Position;
        float distanceFraction = Maths.InverseLerp(NearShotDistance, FarShotDistance, displacement.Length());
        var aim = Transform.Position + displacement * Maths.Lerp(1.25f, 3, 1 - distanceFraction);
        float elevation = Maths.Lerp(
            1,
            Maths.Lerp(20, ReadNumber(angleInput, DefaultElevationDegrees), distanceFraction),
            powerFraction
        );
        var velocity = FootballMath.NajdiVelocity(
            Transform.Position,
            aim,
            new(0, ReadNumber(offsetYInput, 0), ReadNumber(offsetInput, 0)),
            elevation,
            0,
            body.Drag
        );
        body.AddImpulse(velocity * Maths.Lerp(.2f, 1, powerFraction) * body.Mass);
    }

    static float ReadNumber(TextEntry? field, float defaultValue) =>
        float.TryParse(field?.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : defaultValue;

    public void OnTriggerEnter(Collider own, Collider other)
    {
        if (other.Object.Tag == "Branka")
        {
            hasHitGoal = true;
        }
    }

    public void OnContact(in Contact contact)
    {
        if (!moving || hasHitSomething)
        {
            return;
        }
        hasHitSomething = true;
        isCurving = false;
        if (contact.Other.Object.Tag != "Brankar")
        {
            return;
        }
        if (!hasHitGoal)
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
