namespace Engine.Animation;

/// <summary>Supplies a figure's look-at target, after root motion has been applied.</summary>
public interface ILookAtProvider
{
    void UpdateLookAt(Animator figure);
}
