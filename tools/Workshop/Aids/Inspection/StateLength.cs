using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Measures when an animation state starts and ends, to adjust its length.</summary>
public sealed class StateLength : StateBehaviour
{
    public float startTime;
    public float endTime;

    public override void Entered(Animator figure, State state, int layer)
    {
        startTime = (float)Time.Now;
        endTime = 0;
    }

    public override void Updated(Animator figure, State state, int layer, float time)
    {
        if (time >= 1 && endTime == 0)
        {
            endTime = (float)Time.Now;
        }
    }
}
