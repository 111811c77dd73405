namespace Strikora.Stage;

/// <summary>A position, or three other values, in this frame and in the three before it.</summary>
struct Trail
{
    public Vector3 Now { get; private set; }
    public Vector3 Before { get; private set; }
    public Vector3 Earlier { get; private set; }
    public Vector3 First { get; private set; }

    public void Add(Vector3 place) => (Now, Before, Earlier, First) = (place, Now, Before, Earlier);

    /// <summary>Movement from the last frame to this one.</summary>
    public readonly Vector3 Step => Now - Before;

    /// <summary>Movement from the frame before the last one to the last one.</summary>
    public readonly Vector3 LastStep => Before - Earlier;

    /// <summary>How abruptly the speed changes. Whatever starts and stops gently stays near zero.</summary>
    public readonly float Jerk => ((Step - LastStep) - (LastStep - (Earlier - First))).Length();

    /// <summary>
    /// How much longer the last frame's movement was than those before and after it. For anything that is kicked, falls
    /// or brakes, this is not above zero.
    /// </summary>
    public readonly float Jump =>
        LastStep.Length() - MathF.Max(Vector3.Distance(Earlier, First), Vector3.Distance(Now, Before));
}
