namespace Strikora.Control;

/// <summary>The states and changes of the layer in which a keeper saves, rushes out and brings the ball back into play.</summary>
static class KeeperStates
{
    public static readonly int HighDive = Maths.Hash("master_catch"), MediumDive = Maths.Hash("medium_jump_catch"), GroundDive = Maths.Hash("dive_catch"),
        Jump = Maths.Hash("catch_easy_jump"), ChestCatch = Maths.Hash("easycatch"), PickUp = Maths.Hash("zdvihnutie_lopty"),
        FailedDive = Maths.Hash("jumptoside_fail_backup"), RushUp = Maths.Hash("vybeh_standup"),
        Punt = Maths.Hash("vykop_z_ruk"), HandPass = Maths.Hash("rozohravka_rukou"), GroundKick = Maths.Hash("roh_R");

    public static readonly int[]
        Jumps = FigureStates.Hashes("master_catch", "medium_jump_catch", "dive_catch", "catch_easy_jump", "stand_with_ball"),
        JumpWays = FigureStates.Hashes("None -> master_catch", "None -> dive_catch", "None -> catch_easy_jump", "None -> medium_jump_catch",
            "None -> jumptoside_fail_backup", "medium_jump_catch -> stand_with_ball", "master_catch -> None", "catch_easy_jump -> None",
            "stand_with_ball -> None", "jumptoside_fail_backup -> None", "dive_catch -> None"),
        Rushes = FigureStates.Hashes("vybeh_catch", "vybeh_fail", "vybeh_standup"),
        RushWays = FigureStates.Hashes("None -> vybeh_catch", "None -> vybeh_fail", "vybeh_fail -> None", "vybeh_catch -> vybeh_standup", "vybeh_standup -> None"),
        HandPassWays = FigureStates.Hashes("None -> rozohravka_rukou", "rozohravka_rukou -> None"),
        Releases = [Punt, GroundKick, HandPass];
}
