// Types whose own files are on their way. Whoever brings one removes it here.
namespace Strikora.Progression;

public sealed class PratciseDatabase;
public sealed class CareerDatabase;
public sealed class DailyChallengeDatabase;
public sealed class CopaDatabase;
public sealed class LoCDatabase;
public sealed class EuroDatabase;
public sealed class AchievementDatabase;
public sealed class ShopDatabase;
public sealed class DailyQuestsDatabase;
