namespace Strikora.Foundation;

public interface IBgClickClient
{
    void BgClicked();
}
