namespace Engine.Animation;

/// <summary>Says where the figure looks, after he has moved.</summary>
public interface IWatches
{
    void Watch(Animator figure);
}
