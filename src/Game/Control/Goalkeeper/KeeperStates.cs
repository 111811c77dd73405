namespace Strikora.Control;

/// <summary>
/// Hashes of the animation states and transitions in which a goalkeeper saves, rushes out and brings the ball back into
/// play.
/// </summary>
static class KeeperStates
{
    public static readonly int HighDive = Maths.Hash("master_catch");
    public static readonly int MediumDive = Maths.Hash("medium_jump_catch");
    public static readonly int GroundDive = Maths.Hash("dive_catch");
    public static readonly int Jump = Maths.Hash("catch_easy_jump");
    public static readonly int ChestCatch = Maths.Hash("easycatch");
    public static readonly int PickUp = Maths.Hash("zdvihnutie_lopty");
    public static readonly int FailedDive = Maths.Hash("jumptoside_fail_backup");
    public static readonly int GetUpAfterRush = Maths.Hash("vybeh_standup");
    public static readonly int Punt = Maths.Hash("vykop_z_ruk");
    public static readonly int UnderarmThrow = Maths.Hash("rozohravka_rukou");
    static readonly int GroundKick = Maths.Hash("roh_R");

    public static readonly int[] Jumps = FigureStates.Hashes(
        "master_catch",
        "medium_jump_catch",
        "dive_catch",
        "catch_easy_jump",
        "stand_with_ball"
    );
    public static readonly int[] JumpTransitions = FigureStates.Hashes(
        "None -> master_catch",
        "None -> dive_catch",
        "None -> catch_easy_jump",
        "None -> medium_jump_catch",
        "None -> jumptoside_fail_backup",
        "medium_jump_catch -> stand_with_ball",
        "master_catch -> None",
        "catch_easy_jump -> None",
        "stand_with_ball -> None",
        "jumptoside_fail_backup -> None",
        "dive_catch -> None"
    );
    public static readonly int[] Rushes = FigureStates.Hashes("vybeh_catch", "vybeh_fail", "vybeh_standup");
    public static readonly int[] RushTransitions = FigureStates.Hashes(
        "None -> vybeh_catch",
        "None -> vybeh_fail",
        "vybeh_fail -> None",
        "vybeh_catch -> vybeh_standup",
        "vybeh_standup -> None"
    );
    public static readonly int[] UnderarmThrowTransitions = FigureStates.Hashes(
        "None -> rozohravka_rukou",
        "rozohravka_rukou -> None"
    );
    public static readonly int[] KicksAndThrows = [Punt, GroundKick, UnderarmThrow];
}
