namespace Strikora.Workshop;

public class GameWindowChildButton : GameWindowChild;
