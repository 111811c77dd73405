using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Switches root motion on or off while its state plays.</summary>
public sealed class UpdatePosition : StateBehaviour
{
    public bool keepRootMotion = true;

    /// <summary>Kind of animation, as information for readers of the state machine. The game ignores it.</summary>
    public AnimationType animationType;

    bool _previousRootMotion;

    public override void Entered(Animator figure, State state, int layer)
    {
        _previousRootMotion = figure.AppliesRootMotion;
        figure.AppliesRootMotion = keepRootMotion;
    }

    public override void Left(Animator figure, State state, int layer) =>
        figure.AppliesRootMotion = _previousRootMotion;
}
