namespace Engine.Interface;

/// <summary>Shows only part of what it holds and can bring the rest into sight.</summary>
public interface IReveals
{
    void Reveal(Element inside);
}
