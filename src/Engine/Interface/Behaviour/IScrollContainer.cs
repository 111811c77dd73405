namespace Engine.Interface;

/// <summary>A container that can scroll one of its children into view.</summary>
public interface IScrollContainer
{
    void ScrollIntoView(Element inside);
}
