namespace Strikora.Foundation;

/// <summary>A window that closes when the player clicks next to it.</summary>
public interface IClosableWindow
{
    bool Closed { get; }
    void Close();
}
