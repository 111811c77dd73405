namespace Engine.Animation;

/// <summary>A component that sets a figure's look-at target in each frame, after the root motion.</summary>
public interface ILookAtProvider
{
    void UpdateLookAt(Animator figure);
}
