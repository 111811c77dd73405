namespace Strikora.Practice;

public static class PratciseGameModes
{
    public static GameState ToGameState(this PratciseGameMode mode) =>
        mode switch
        {
            PratciseGameMode.Corner => GameState.Corner,
            PratciseGameMode.PenaltyAttacking => GameState.PenaltyAttacking,
            PratciseGameMode.PenaltyDefending => GameState.PenaltyDefending,
            PratciseGameMode.FreeKick => GameState.FreeKick,
            _ => GameState.Match,
        };
}
