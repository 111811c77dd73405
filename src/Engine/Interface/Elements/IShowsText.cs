namespace Engine.Interface;

/// <summary>Whatever shows a text: it can be given another one, and tells whether all of it has room.</summary>
public interface IShowsText
{
    string Text { get; set; }
    bool TextFits { get; }
}
