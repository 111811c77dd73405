namespace Engine.Interface;

/// <summary>Whatever shows a text and can tell whether all of it has room, so that tools can look for texts that don't.</summary>
public interface IShowsText
{
    string Text { get; }
    bool TextFits { get; }
}
