// Types whose own files are on their way. Whoever brings one removes it here.
namespace Strikora.Progression;

public sealed class PratciseDatabase;
