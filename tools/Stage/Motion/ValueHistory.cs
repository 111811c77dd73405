namespace Strikora.Stage;

/// <summary>A position, or three other values, in this frame and in the three before it.</summary>
struct ValueHistory
{
    public Vector3 Now { get; private set; }
    public Vector3 Last { get; private set; }
    public Vector3 SecondLast { get; private set; }
    public Vector3 First { get; private set; }

    public void Add(Vector3 value) => (Now, Last, SecondLast, First) = (value, Now, Last, SecondLast);

    /// <summary>Movement from the last frame to this one.</summary>
    public readonly Vector3 Step => Now - Last;

    /// <summary>Movement from the frame before the last one to the last one.</summary>
    public readonly Vector3 LastStep => Last - SecondLast;

    /// <summary>How abruptly the speed changes. Whatever starts and stops gently stays near zero.</summary>
    public readonly float Jerk => ((Step - LastStep) - (LastStep - (SecondLast - First))).Length();

    /// <summary>
    /// How much longer the last frame's movement was than those before and after it. Only a jump makes this positive, not a
    /// kick, a fall or braking.
    /// </summary>
    public readonly float JumpLength =>
        LastStep.Length() - MathF.Max(Vector3.Distance(SecondLast, First), Vector3.Distance(Now, Last));
}
