namespace Strikora.Stage;

/// <summary>A number of matches between the same opponents. `Options` are passed to `stage matches`.</summary>
sealed record Pairing(string Name, int Matches, params string[] Options);
