namespace Strikora.Stage;

/// <summary>Where something was drawn in this frame and in the three before it.</summary>
struct Trail
{
    public Vector3 Now { get; private set; }
    public Vector3 Before { get; private set; }
    public Vector3 Earlier { get; private set; }
    public Vector3 First { get; private set; }

    public void Add(Vector3 place) => (Now, Before, Earlier, First) = (place, Now, Before, Earlier);

    /// <summary>The step of this frame.</summary>
    public readonly Vector3 Step => Now - Before;

    /// <summary>The step of the frame before.</summary>
    public readonly Vector3 LastStep => Before - Earlier;

    /// <summary>How suddenly it gains or loses speed. Whatever starts and stops gently stays near zero.</summary>
    public readonly float Jerk => ((Step - LastStep) - (LastStep - (Earlier - First))).Length();

    /// <summary>
    /// How much farther it went in the last frame than in those around it. Whatever is kicked, falls or brakes stays at zero.
    /// </summary>
    public readonly float Jump =>
        LastStep.Length() - MathF.Max(Vector3.Distance(Earlier, First), Vector3.Distance(Now, Before));
}
