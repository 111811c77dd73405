using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Parameters of the state machine of first-generation figures. Each action's state has the same name as its trigger,
/// so the trigger's hash also identifies the state.
/// </summary>
public static class FirstGenerationParameters
{
    public static readonly ParameterSet All = new();

    // Movement
    public static readonly NumberParameter AnimationSpeed = All.AddNumber("speed", 1);
    public static readonly NumberParameter ForwardMovement = All.AddNumber("xAxis"); // -1 runs backwards, 1 runs forwards, 1.2 sprints
    public static readonly NumberParameter SidewaysMovement = All.AddNumber("zAxis"); // -1 steps to the left, 1 to the right
    public static readonly FlagParameter Running = All.AddFlag("running");
    public static readonly FlagParameter PlaysMirrored = All.AddFlag("mirror");
    public static readonly FlagParameter CarriesBall = All.AddFlag("hasBall");
    public static readonly TriggerParameter StopRun = All.AddTrigger("stop", momentary: true);
    public static readonly TriggerParameter AbortAction = All.AddTrigger("forcestop", momentary: true);

    // Turns (otočka) by this number of degrees
    public static readonly TriggerParameter Turn22 = All.AddTrigger("otocka 22_5");
    public static readonly TriggerParameter Turn90 = All.AddTrigger("otocka 90");
    public static readonly TriggerParameter Turn135 = All.AddTrigger("otocka 135");
    public static readonly TriggerParameter Turn180 = All.AddTrigger("otocka 180");

    // Actions
    public static readonly TriggerParameter PassLeft = All.AddTrigger("pass_in");
    public static readonly TriggerParameter PassRight = All.AddTrigger("pass_out");
    public static readonly TriggerParameter Shot = All.AddTrigger("shoot");
    public static readonly TriggerParameter SetPiece = All.AddTrigger("penalta");
    public static readonly TriggerParameter ThrowIn = All.AddTrigger("throwin");
    public static readonly TriggerParameter StandingTackle = All.AddTrigger("tackle");
    public static readonly TriggerParameter Slide = All.AddTrigger("slide_tackle");
    public static readonly TriggerParameter Stumble = All.AddTrigger("stagger");
    public static readonly TriggerParameter Fall = All.AddTrigger("slide_fall");
    public static readonly NumberParameter TrickNumber = All.AddNumber("trick");

    /// <summary>Names of the states that play the tricks 1 to 3.</summary>
    public static readonly string[] TrickStateNames = ["trick_jump", "trick_vartenka", "trick_pirelka"];

    // Emotions and warm-up
    public static readonly FlagParameter RunningCheer = All.AddFlag("celebrate_run");
    public static readonly FlagParameter KeeperCheer = All.AddFlag("celebrate");
    public static readonly FlagParameter StandingCheer = All.AddFlag("celebrate2");
    public static readonly FlagParameter Protest = All.AddFlag("protest");
    public static readonly FlagParameter ProtestInPlace = All.AddFlag("protest2");
    public static readonly FlagParameter WarmUp = All.AddFlag("rozcvicka");

    // Goalkeeper
    public static readonly FlagParameter KeeperMode = All.AddFlag("gk_mode");
    public static readonly TriggerParameter KeeperAction = All.AddTrigger("gk_action");
    public static readonly NumberParameter KeeperActionType = All.AddNumber("gk_action_type");
    public static readonly TriggerParameter LookAfterBall = All.AddTrigger("obzretie");
    public static readonly TriggerParameter Dive = All.AddTrigger("dive");
    public static readonly TriggerParameter DiveAlongGround = All.AddTrigger("dive_ground");
    public static readonly TriggerParameter DiveAtFeet = All.AddTrigger("zakrok");
    public static readonly TriggerParameter CatchLow = All.AddTrigger("pick_ground");
    public static readonly TriggerParameter CatchLowStanding = All.AddTrigger("pick_ground_stop");
    public static readonly TriggerParameter CatchChestHigh = All.AddTrigger("pick_default");
    public static readonly TriggerParameter CatchChestHighStanding = All.AddTrigger("pick_default_stop");
    public static readonly TriggerParameter CatchHigh = All.AddTrigger("pick_jump");
    public static readonly TriggerParameter CatchHighStanding = All.AddTrigger("pick_jump_stop");
    public static readonly TriggerParameter Punt = All.AddTrigger("shoot_hands");
    public static readonly TriggerParameter GroundKick = All.AddTrigger("shoot_ground");
}
