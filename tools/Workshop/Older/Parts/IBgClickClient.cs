namespace Strikora.Workshop;

public interface IBgClickClient
{
    void BgClicked();
}
