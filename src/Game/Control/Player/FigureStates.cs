namespace Strikora.Control;

/// <summary>
/// The hashed names of a footballer's animation states and transitions ("A -> B"). Slovak: prihravka = pass, kop = kick, roh
/// = set piece, finta = feint, out = throw-in, vybeh = rush.
/// </summary>
static class FigureStates
{
    static readonly string[] passNames =
    [
        "prihravka_180_left",
        "prihravka_90_left",
        "prihravka",
        "prihravka_RF_R",
        "prihravka_90_right",
        "prihravka_180_right",
    ];
    static readonly string[] kickNames = ["KickLeftFoot", "KickRightFoot", "kop_90", "kop_90_R", "kop_180_R"];
    static readonly string[] trickNames = ["skok", "finta_R", "finta_L", "prekop_180", "prehadzovacka", "vartenka"];

    public static readonly int None = Maths.Hash("None");
    public static readonly int Idle = Maths.Hash("Idle");
    public static readonly int Locomotion = Maths.Hash("locomotion");
    public static readonly int Stopping = Maths.Hash("Stopping");
    public static readonly int Defending = Maths.Hash("defending");
    public static readonly int Strafing = Maths.Hash("strafing");
    public static readonly int Slide = Maths.Hash("slide");
    public static readonly int SlideEntryTransition = Maths.Hash("None -> slide");
    public static readonly int ThrowInWait = Maths.Hash("out_wait");

    public static readonly int[] IdleTurns = Hashes("IdleTurnLeft", "IdleTurnRight");
    public static readonly int[] RunTurns = Hashes("TurnLeft", "TurnRight");
    public static readonly int[] LeftTurns = Hashes("IdleTurnLeft", "TurnLeft");
    public static readonly int[] IdleTurnEntryTransitions = Hashes("Idle -> IdleTurnLeft", "Idle -> IdleTurnRight");
    public static readonly int[] IdleTurnExitTransitions = Hashes(
        "IdleTurnLeft -> locomotion",
        "IdleTurnRight -> locomotion",
        "IdleTurnLeft -> Idle",
        "IdleTurnRight -> Idle"
    );
    public static readonly int[] RunTurnEntryTransitions = Hashes("locomotion -> TurnLeft", "locomotion -> TurnRight");
    public static readonly int[] RunTurnExitTransitions = Hashes(
        "TurnLeft -> locomotion",
        "TurnRight -> locomotion",
        "TurnLeft -> Idle",
        "TurnRight -> Idle"
    );
    public static readonly int[] StoppingTransitions = Hashes("locomotion -> Stopping", "Stopping -> Idle");
    public static readonly int[] Passes = Hashes(passNames);
    public static readonly int[] Kicks = Hashes(kickNames);
    public static readonly int[] SetPieces = Hashes("roh_L", "roh_R");
    public static readonly int[] ThrowIns = Hashes("out_wait", "out_vhod");
    public static readonly int[] Tricks = Hashes(trickNames);
    public static readonly int[] Tackles = Hashes("tackle_L_move_R", "tackle_R_move_L", "slide");
    public static readonly int[] KnockedDown = Hashes("stagger", "fall");

    /// <summary>The clip events at which a foot meets the ball.</summary>
    public static readonly int[] ContactEvents = Hashes(
        "PassingBall",
        "ShootingDoneEvent",
        "TackleDoneEvent",
        "SlideDoneEvent"
    );
    public static readonly int[] PassTransitions = ToAndFromNone(passNames);
    public static readonly int[] KickTransitions = ToAndFromNone(kickNames);
    public static readonly int[] TrickTransitions = ToAndFromNone(trickNames);
    public static readonly int[] ThrowInTransitions = Hashes(
        "None -> out_wait",
        "out_wait -> out_vhod",
        "out_vhod -> None"
    );

    public static int[] Hashes(params string[] names) => [.. names.Select(Maths.Hash)];

    static int[] ToAndFromNone(params string[] names) =>
        Hashes([.. names.Select(n => $"None -> {n}"), .. names.Select(n => $"{n} -> None")]);

    public static bool Has(this int[] group, int hash) => Array.IndexOf(group, hash) >= 0;
}
