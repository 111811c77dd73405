namespace Strikora.Foundation;

/// <summary>A window that a click beside it closes.</summary>
public interface IClosingWindow
{
    bool Closed { get; }
    void Close();
}
