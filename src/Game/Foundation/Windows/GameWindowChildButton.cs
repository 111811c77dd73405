namespace Strikora.Foundation;

public class GameWindowChildButton : GameWindowChild;
