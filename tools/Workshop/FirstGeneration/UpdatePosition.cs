using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Switches root motion on or off for as long as its state plays.</summary>
public sealed class UpdatePosition : StateBehaviour
{
    public bool keepRootMotion = true;

    /// <summary>A label for whoever reads the state machine.</summary>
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
