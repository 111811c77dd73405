namespace Strikora.Control;

/// <summary>
/// The names by which controllers recognise what a figure plays, as hashes. A change from one state to another is named
/// "A -> B". The words: prihravka is a pass, kop a kick, roh a set piece, finta a feint, out a throw-in, vybeh a rush.
/// </summary>
static class FigureStates
{
    public const int Base = 0, WithBall = 1, WithoutBall = 2, Keeper = 3;

    public static readonly int None = Maths.Hash("None"), Idle = Maths.Hash("Idle"), Locomotion = Maths.Hash("locomotion"),
        Stopping = Maths.Hash("Stopping"), Defending = Maths.Hash("defending"), Strafing = Maths.Hash("strafing"),
        Slide = Maths.Hash("slide"), IntoSlide = Maths.Hash("None -> slide"),
        Stagger = Maths.Hash("stagger"), Fall = Maths.Hash("fall"), ThrowReady = Maths.Hash("out_wait");

    public static readonly int[]
        IdleTurns = Hashes("IdleTurnLeft", "IdleTurnRight"),
        RunTurns = Hashes("TurnLeft", "TurnRight"),
        LeftTurns = Hashes("IdleTurnLeft", "TurnLeft"),
        IntoIdleTurn = Hashes("Idle -> IdleTurnLeft", "Idle -> IdleTurnRight"),
        OutOfIdleTurn = Hashes("IdleTurnLeft -> locomotion", "IdleTurnRight -> locomotion", "IdleTurnLeft -> Idle", "IdleTurnRight -> Idle"),
        IntoRunTurn = Hashes("locomotion -> TurnLeft", "locomotion -> TurnRight"),
        OutOfRunTurn = Hashes("TurnLeft -> locomotion", "TurnRight -> locomotion", "TurnLeft -> Idle", "TurnRight -> Idle"),
        StoppingWays = Hashes("locomotion -> Stopping", "Stopping -> Idle"),
        Passes = Hashes("prihravka_180_left", "prihravka_90_left", "prihravka", "prihravka_RF_R", "prihravka_90_right", "prihravka_180_right"),
        Kicks = Hashes("KickLeftFoot", "KickRightFoot", "kop_90", "kop_90_R", "kop_180_R"),
        SetPieces = Hashes("roh_L", "roh_R"),
        ThrowIns = Hashes("out_wait", "out_vhod"),
        Tricks = Hashes("skok", "finta_R", "finta_L", "prekop_180", "prehadzovacka", "vartenka"),
        Tackles = Hashes("tackle_L_move_R", "tackle_R_move_L", "slide"),
        Down = Hashes("stagger", "fall"),
        PassWays = AndBack("prihravka_180_left", "prihravka_90_left", "prihravka", "prihravka_RF_R", "prihravka_90_right", "prihravka_180_right"),
        KickWays = AndBack("KickLeftFoot", "KickRightFoot", "kop_90", "kop_90_R", "kop_180_R"),
        TrickWays = AndBack("skok", "finta_R", "finta_L", "prekop_180", "prehadzovacka", "vartenka"),
        ThrowInWays = Hashes("None -> out_wait", "out_wait -> out_vhod", "out_vhod -> None");

    public static int[] Hashes(params string[] names) => [.. names.Select(Maths.Hash)];
    static int[] AndBack(params string[] names) => Hashes([.. names.Select(n => $"None -> {n}"), .. names.Select(n => $"{n} -> None")]);

    public static bool Has(this int[] group, int hash) => Array.IndexOf(group, hash) >= 0;
}
