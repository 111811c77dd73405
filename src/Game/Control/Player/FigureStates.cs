namespace Strikora.Control;

/// <summary>
/// The names by which controllers recognise what a figure plays, as hashes. A change from one state to another is named
/// "A -> B". The words: prihravka is a pass, kop a kick, roh a set piece, finta a feint, out a throw-in, vybeh a rush.
/// </summary>
static class FigureStates
{
    public const int Base = 0;
    public const int WithBall = 1;
    public const int WithoutBall = 2;
    public const int Keeper = 3;

    public static readonly int None = Maths.Hash("None");
    public static readonly int Idle = Maths.Hash("Idle");
    public static readonly int Locomotion = Maths.Hash("locomotion");
    public static readonly int Stopping = Maths.Hash("Stopping");
    public static readonly int Defending = Maths.Hash("defending");
    public static readonly int Strafing = Maths.Hash("strafing");
    public static readonly int Slide = Maths.Hash("slide");
    public static readonly int IntoSlide = Maths.Hash("None -> slide");
    public static readonly int Stagger = Maths.Hash("stagger");
    public static readonly int Fall = Maths.Hash("fall");
    public static readonly int ThrowReady = Maths.Hash("out_wait");

    public static readonly int[] IdleTurns = Hashes("IdleTurnLeft", "IdleTurnRight");
    public static readonly int[] RunTurns = Hashes("TurnLeft", "TurnRight");
    public static readonly int[] LeftTurns = Hashes("IdleTurnLeft", "TurnLeft");
    public static readonly int[] IntoIdleTurn = Hashes("Idle -> IdleTurnLeft", "Idle -> IdleTurnRight");
    public static readonly int[] OutOfIdleTurn = Hashes(
        "IdleTurnLeft -> locomotion",
        "IdleTurnRight -> locomotion",
        "IdleTurnLeft -> Idle",
        "IdleTurnRight -> Idle"
    );
    public static readonly int[] IntoRunTurn = Hashes("locomotion -> TurnLeft", "locomotion -> TurnRight");
    public static readonly int[] OutOfRunTurn = Hashes(
        "TurnLeft -> locomotion",
        "TurnRight -> locomotion",
        "TurnLeft -> Idle",
        "TurnRight -> Idle"
    );
    public static readonly int[] StoppingWays = Hashes("locomotion -> Stopping", "Stopping -> Idle");
    public static readonly int[] Passes = Hashes(
        "prihravka_180_left",
        "prihravka_90_left",
        "prihravka",
        "prihravka_RF_R",
        "prihravka_90_right",
        "prihravka_180_right"
    );
    public static readonly int[] Kicks = Hashes("KickLeftFoot", "KickRightFoot", "kop_90", "kop_90_R", "kop_180_R");
    public static readonly int[] SetPieces = Hashes("roh_L", "roh_R");
    public static readonly int[] ThrowIns = Hashes("out_wait", "out_vhod");
    public static readonly int[] Tricks = Hashes(
        "skok",
        "finta_R",
        "finta_L",
        "prekop_180",
        "prehadzovacka",
        "vartenka"
    );
    public static readonly int[] Tackles = Hashes("tackle_L_move_R", "tackle_R_move_L", "slide");
    public static readonly int[] Down = Hashes("stagger", "fall");
    public static readonly int[] PassWays = AndBack(
        "prihravka_180_left",
        "prihravka_90_left",
        "prihravka",
        "prihravka_RF_R",
        "prihravka_90_right",
        "prihravka_180_right"
    );
    public static readonly int[] KickWays = AndBack("KickLeftFoot", "KickRightFoot", "kop_90", "kop_90_R", "kop_180_R");
    public static readonly int[] TrickWays = AndBack(
        "skok",
        "finta_R",
        "finta_L",
        "prekop_180",
        "prehadzovacka",
        "vartenka"
    );
    public static readonly int[] ThrowInWays = Hashes("None -> out_wait", "out_wait -> out_vhod", "out_vhod -> None");

    public static int[] Hashes(params string[] names) => [.. names.Select(Maths.Hash)];

    static int[] AndBack(params string[] names) =>
        Hashes([.. names.Select(n => $"None -> {n}"), .. names.Select(n => $"{n} -> None")]);

    public static bool Has(this int[] group, int hash) => Array.IndexOf(group, hash) >= 0;
}
