using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

/// <summary>
/// Builds the state machine that first-generation field players and goalkeepers share, from the game's current clips.
/// </summary>
sealed class FirstGenerationStateMachine
{
    const float TransitionSeconds = .16f;

    static readonly string[] movementStates = ["idle", "run", "dribble", "keeper", "keeper with ball"];
    static readonly Lazy<AnimationStateMachine> shared = new(() =>
        new FirstGenerationStateMachine(FootballerModel.Clips).stateMachine
    );

    readonly ClipFile clips;
    readonly AnimationStateMachine stateMachine;
    readonly Layer layer;

    FirstGenerationStateMachine(ClipFile clips)
    {
        this.clips = clips;
        stateMachine = new(clips.Skeleton, All) { Speed = AnimationSpeed };
        layer = stateMachine.AddLayer("all");
        AddMovementStates();
        layer.AddTransitionFromAnyState("idle", TransitionSeconds, AbortAction);
        AddActions();
        AddThrowIn();
        AddTricks();
        AddKeeperActions();
        AddTurn(Turn90, seconds: .4f);
        AddTurn(Turn135, seconds: .45f);
        AddTurn(Turn180, seconds: .5f);
        AddEmotions();
        ConnectMovementStates();
    }

    public static AnimationStateMachine Shared => shared.Value;

    void AddMovementStates()
    {
        layer.AddState("idle", clips["idle"]);
        Motion forwards = new Blend(
            ForwardMovement,
            (-1, clips["guard_back"]),
            (0, clips["guard"]),
            (.5f, clips["jog"]),
            (1, clips["run"]),
            (1.2f, clips["sprint"])
        );
        layer.AddState(
            "run",
            new Blend(SidewaysMovement, (-1, clips["guard_left"]), (0, forwards), (1, clips["guard_right"]))
        );
        layer.AddState(
            "dribble",
            new Blend(ForwardMovement, (.5f, clips["jog_ball"]), (1, clips["run_ball"]), (1.2f, clips["sprint_ball"]))
        );
        layer.AddState(
            "keeper",
            new DirectionalBlend(
                SidewaysMovement,
                ForwardMovement,
                clips["keeper_idle"],
                clips["keeper_guard_forward"],
                clips["keeper_guard_back"],
                clips["keeper_side_left"],
                clips["keeper_side_right"]
            )
        );
        layer.AddState("keeper with ball", clips["keeper_idle_ball"]);
    }

    void ConnectMovementStates()
    {
        foreach (string from in movementStates)
        {
            Go("keeper with ball", KeeperMode, CarriesBall);
            Go("keeper", KeeperMode, !CarriesBall);
            Go("dribble", !KeeperMode, Running, CarriesBall);
            Go("run", !KeeperMode, Running, !CarriesBall);
            Go("idle", !KeeperMode, !Running);

            void Go(string to, params Condition[] when)
            {
                if (to != from)
                {
                    layer.AddTransition(from, to, TransitionSeconds, when);
                }
            }
        }
    }

    void AddActions()
    {
        AddAction(PassLeft, clips["prihravka"].WithEventHandlers("PassingBall", "Pass"));
        AddAction(PassRight, clips["prihravka_RF_R"].WithEventHandlers("PassingBall", "Pass"));
        AddAction(Shot, clips["KickRightFoot"].WithEventHandlers("ShootingDoneEvent", "Shoot"));
        AddAction(SetPiece, clips["roh_R"].WithEventHandlers("PenaltyDoneEvent", "DoPenaltyKick"), rootMotion: true);
        AddAction(
            StandingTackle,
            clips["tackle_R_move_L"].WithEventHandlers("TackleDoneEvent", "Tackle"),
            rootMotion: true
        );
        AddAction(Slide, clips["slide"].WithEventHandlers("SlideDoneEvent", "SlideTackle"), rootMotion: true);
        AddAction(Stumble, clips["stagger"]);
        AddAction(Fall, clips["fall"], rootMotion: true);
    }

    void AddAction(TriggerParameter trigger, Clip clip, bool rootMotion = false)
    {
        layer.AddState(
            trigger.Name,
            clip,
            behaviour: () => new AnimatorDispatcher { blockInput = true, keepRootMotion = rootMotion }
        );
        layer.AddTransitionFromAnyState(trigger.Name, TransitionSeconds, trigger);
        layer.AddExitTransition(trigger.Name, 1, "idle", TransitionSeconds);
    }

    void AddThrowIn()
    {
        const string Waiting = "throw-in ready";
        layer.AddState(Waiting, clips["out_wait"]);
        layer.AddState(
            ThrowIn.Name,
            clips["out_vhod"].WithEventHandlers("ThrowinDoneEvent", "Throw"),
            behaviour: () => new AnimatorDispatcher { blockInput = true }
        );
        AddTransitionsFromMovement(Waiting, ThrowIn);
        layer.AddTransition(Waiting, ThrowIn.Name, TransitionSeconds, ThrowIn);
        layer.AddExitTransition(ThrowIn.Name, 1, "idle", TransitionSeconds);
    }

    void AddTricks()
    {
        string[] trickClips = ["skok_run", "vartenka_run", "prehadzovacka_run"];
        for (int i = 0; i < TrickStateNames.Length; i++)
        {
            layer.AddState(
                TrickStateNames[i],
                clips[trickClips[i]],
                behaviour: () => new AnimatorDispatcher { blockInput = true }
            );
            AddTransitionsFromMovement(TrickStateNames[i], TrickNumber.Is(i + 1));
            layer.AddExitTransition(TrickStateNames[i], 1, "idle", TransitionSeconds);
        }
    }

    void AddTurn(TriggerParameter turn, float seconds)
    {
        var clip = clips["TurnRight"];
        layer.AddState(
            turn.Name,
            clip,
            speed: clip.DurationSeconds / seconds,
            mirrorFlag: PlaysMirrored,
            behaviour: () => new AnimatorDispatcher { pauseMovementUpdate = true, proceduralUpdate = true }
        );
        AddTransitionsFromMovement(turn.Name, turn);
        layer.AddExitTransition(turn.Name, 1, "idle", TransitionSeconds);
    }

    void AddKeeperActions()
    {
        var pickUp = clips["zdvihnutie_lopty"].WithEventHandlers("Dummy", "Dummy", "PickFromGround");
        AddKeeperAction(Dive, clips["master_catch"], BrankarController.GkActionTypeDive, followsCurves: true);
        AddKeeperAction(
            DiveAlongGround,
            clips["dive_catch"],
            BrankarController.GkActionTypeDiveGround,
            followsCurves: true
        );
        AddKeeperAction(CatchLow, pickUp, BrankarController.GkActionTypeGround);
        AddKeeperAction(CatchLowStanding, pickUp, BrankarController.GkActionTypeGroundStop);
        AddKeeperAction(CatchChestHigh, clips["easycatch"], BrankarController.GkActionTypeDefault);
        AddKeeperAction(CatchChestHighStanding, clips["easycatch"], BrankarController.GkActionTypeDefaultStop);
        AddKeeperAction(CatchHigh, clips["catch_easy_jump"], BrankarController.GkActionTypeJump);
        AddKeeperAction(CatchHighStanding, clips["catch_easy_jump"], BrankarController.GkActionTypeJumpStop);
        AddKeeperAction(LookAfterBall, clips["obzretie"]);
        AddKeeperAction(DiveAtFeet, clips["vybeh_fail"].WithEventHandlers("land", "Zakrok"), rootMotion: true);
        AddGettingUpWithBall();
        AddKeeperAction(Punt, clips["vykop_z_ruk"], rootMotion: true);
        AddKeeperAction(
            GroundKick,
            clips["keeper_roh_R"].WithEventHandlers("PenaltyDoneEvent", "ShootGround"),
            rootMotion: true
        );
    }

    /// <summary>Continues a successful dive at an attacker's feet, whose own clip shows no ball.</summary>
    void AddGettingUpWithBall()
    {
        const string GettingUp = "get up with ball";
        layer.AddState(
            GettingUp,
            clips["vybeh_standup"],
            behaviour: () =>
                new AnimatorDispatcher
                {
                    blockInput = true,
                    goalkeeperMode = true,
                    keepRootMotion = true,
                }
        );
        layer.AddTransition(DiveAtFeet.Name, GettingUp, TransitionSeconds, CarriesBall);
        layer.AddExitTransition(GettingUp, 1, "idle", TransitionSeconds);
    }

    void AddKeeperAction(
        TriggerParameter trigger,
        Clip clip,
        int type = 0,
        bool followsCurves = false,
        bool rootMotion = false
    )
    {
        layer.AddState(
            trigger.Name,
            clip,
            mirrorFlag: rootMotion ? null : PlaysMirrored,
            behaviour: () =>
                new AnimatorDispatcher
                {
                    blockInput = true,
                    goalkeeperMode = true,
                    proceduralUpdate = followsCurves,
                    keepRootMotion = rootMotion,
                }
        );
        layer.AddTransitionFromAnyState(trigger.Name, TransitionSeconds, trigger);
        if (type > 0)
        {
            layer.AddTransitionFromAnyState(trigger.Name, TransitionSeconds, KeeperAction, KeeperActionType.Is(type));
        }
        layer.AddExitTransition(trigger.Name, 1, "idle", TransitionSeconds);
    }

    void AddEmotions()
    {
        AddEmotion(RunningCheer, "cheer_scorer");
        AddEmotion(KeeperCheer, "keeper_cheer");
        AddEmotion(StandingCheer, "cheer");
        AddEmotion(Protest, "sad_1", () => new UpdatePosition());
        AddEmotion(ProtestInPlace, "sad_2");
        AddEmotion(WarmUp, "stretch_1");
    }

    void AddEmotion(FlagParameter mood, string clip, Func<StateBehaviour>? createBehaviour = null)
    {
        layer.AddState(mood.Name, clips[clip], behaviour: createBehaviour);
        AddTransitionsFromMovement(mood.Name, mood, !Running);
        layer.AddTransition(mood.Name, "idle", TransitionSeconds, !mood);
        layer.AddTransition(mood.Name, "idle", TransitionSeconds, Running);
    }

    void AddTransitionsFromMovement(string to, params Condition[] when)
    {
        foreach (string from in movementStates)
        {
            layer.AddTransition(from, to, TransitionSeconds, when);
        }
    }
}
