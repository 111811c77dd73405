namespace Strikora.Control;

public sealed record AIPositionSetting(PlayerRole Role, AISettings Settings);
