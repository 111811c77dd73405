namespace Engine.Interface;

/// <summary>An element with a text that can be replaced, and that reports whether the text fits.</summary>
public interface IShowsText
{
    string Text { get; set; }
    bool TextFits { get; }
}
