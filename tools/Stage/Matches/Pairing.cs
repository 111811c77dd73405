namespace Strikora.Stage;

/// <summary>Who plays whom in how many matches, as options of `stage matches` tell it.</summary>
sealed record Pairing(string Name, int Matches, params string[] Options);
