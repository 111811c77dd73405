namespace Engine.Animation;

/// <summary>Carries the body along the way its clips travelled. Without one the figure stays where he is.</summary>
public interface IMovedByClips
{
    void MovedByClips(Animator figure);
}
