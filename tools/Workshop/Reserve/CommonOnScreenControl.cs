namespace Strikora.Workshop;

/// <summary>Marks an object as one of the controls on the screen.</summary>
public sealed class CommonOnScreenControl : Component;
