namespace Strikora.Menu;

public enum MenuWindowAnimationType
{
    Open = 0,
    Close = 1,
}
