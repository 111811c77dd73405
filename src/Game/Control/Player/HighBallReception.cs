using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Animates how a player takes a ball from the air with his chest or head, if necessary in a jump. For the rules, the ball
/// is at his feet at once.
/// </summary>
sealed class HighBallReception(NewPlayerController controller)
{
    // Heights of the ball's centre in units. From the first three, the player uses his chest, his head or a jump. Above the
    // last, he can't reach the ball.
    const float MinChestHeight = 2.3f;
    const float MinHeaderHeight = 4.5f;
    const float MinJumpHeight = 5.5f;
    const float MaxJumpHeight = 6.9f;

    /// <summary>Distance in units from the centre of the trunk to the centre of a ball that touches it.</summary>
    public const float TrunkToBallDistance = .75f;

    /// <summary>Distance in units within which the player can reach a passing ball.</summary>
    const float ReachDistance = 2;

    /// <summary>Cosine of the widest angle at which the player still sees the ball coming.</summary>
    const float VisionCosine = -.1f;

    /// <summary>Seconds after the touch within which the player can still take the ball.</summary>
    const float LateTouchSeconds = .08f;

    // Offsets from the spine and from the head's joint to the centre of a ball that touches them, in metres of the
    // model.
    static readonly Vector3 trunkToBallOffset = new(0, 0, .25f);
    static readonly Vector3 headToBallOffset = new(0, .23f, .26f);

    static readonly Clip chestClip = FootballerModel.Clips["chest"];
    static readonly Clip headerClip = FootballerModel.Clips["header"];
    static readonly Clip hopClip = FootballerModel.Clips["header_hop"];
    static readonly Clip leapClip = FootballerModel.Clips["header_leap"];
    static readonly int hipsBone = FootballerModel.Clips.Skeleton["hips"];
    static readonly int chestBone = FootballerModel.Clips.Skeleton["chest"];
    static readonly int neckBone = FootballerModel.Clips.Skeleton["neck"];
    static readonly int headBone = FootballerModel.Clips.Skeleton["head"];

    float touchTime;
    bool usesHead;
    bool hasJumped;

    /// <summary>Height of the ball's centre when it touches the player.</summary>
    float ballHeight;

    Gesture Gesture => controller.animator.Gesture;

    /// <summary>Seconds until the ball touches the player's chest or forehead.</summary>
    public float SecondsToTouch => touchTime - Gesture.Time;

    /// <summary>Whether the player is about to touch the ball, or has just touched it.</summary>
    bool IsTouching => Gesture.Left > 0 && SecondsToTouch > -LateTouchSeconds;

    /// <summary>
    /// Whether the player takes a ball at this position with his chest or head. He doesn't if it has bounced and comes
    /// much lower than expected.
    /// </summary>
    public bool TakesBallAt(Vector3 ball)
    {
        const float amiss = 1.2f;
        if (IsTouching && ball.Y > ballHeight - amiss)
        {
            return true;
        }
        Gesture.Stop();
        return false;
    }

    /// <summary>Where the ball's centre is when it touches the player's chest or head.</summary>
    public Vector3 ContactPosition
    {
        get
        {
            var pose = controller.animator.Pose;
            Span<Vector3> joints = stackalloc Vector3[pose.Rotations.Length];
            Span<Quaternion> turns = stackalloc Quaternion[joints.Length];
            pose.ComputeJoints(joints, turns);
            return ToWorld(
                usesHead
                    ? joints[headBone] + Vector3.Transform(headToBallOffset, turns[headBone])
                    : SpineAt(joints, ballHeight) + Vector3.Transform(trunkToBallOffset, turns[chestBone])
            );
        }
    }

    /// <summary>
    /// Returns the centre of the player's trunk at a height. It follows the drawn figure, which may lean or stand a little
    /// aside.
    /// </summary>
    public Vector3 TrunkAt(float height)
    {
        var pose = controller.animator.Pose;
        Span<Vector3> joints = stackalloc Vector3[pose.Rotations.Length];
        Span<Quaternion> turns = stackalloc Quaternion[joints.Length];
        pose.ComputeJoints(joints, turns);
        return ToWorld(SpineAt(joints, height));
    }

    static Vector3 SpineAt(ReadOnlySpan<Vector3> joints, float height)
    {
        var (low, high) = (joints[hipsBone], joints[neckBone]);
        float share = (height / PitchDimensions.UnitsPerMetre - low.Y) / (high.Y - low.Y);
        return Maths.Lerp(low, high, Math.Clamp(share, .1f, .8f));
    }

    Vector3 ToWorld(Vector3 place) => (controller.Player.look?.Transform ?? controller.Transform).ToWorld(place);

    public void Update()
    {
        bool isMeeting = IsTouching;
        if (
            (Gesture.Left > 0 && !isMeeting)
            || controller.Player is { IsGoalkeeper: true } or { IsDummy: true }
            || !controller.HasNoAction
        )
        {
            return;
        }
        if (
            Ball.Instance is not { HasOwner: false, IsMoving: true } ball
            || !PredictArrival(ball, out float seconds, out float high)
        )
        {
            return;
        }
        if (isMeeting)
        {
            SyncTouch(seconds);
        }
        else if (high > MinChestHeight)
        {
            StartReception(high, seconds);
        }
    }

    /// <summary>Sets the clip's playback rate so that the player touches the ball in this many seconds.</summary>
    public void SyncTouch(float seconds)
    {
        const float fastest = 2.5f;
        float slowest = hasJumped ? .85f : .5f; // a slower jump would look like floating
        Gesture.PlaybackRate =
            SecondsToTouch > 0 ? Math.Clamp(SecondsToTouch / MathF.Max(.01f, seconds), slowest, fastest) : 1;
    }

    /// <summary>Plays a header that touches the ball in this many seconds.</summary>
    public void PlayHeader(float seconds)
    {
        touchTime = hopClip.Events[0].Time;
        ballHeight = MinHeaderHeight;
        usesHead = hasJumped = true;
        Gesture.Play(hopClip, MathF.Max(0, touchTime - seconds), withLegs: true);
        SyncTouch(seconds);
    }

    /// <summary>
    /// Predicts when, and at which height, the ball reaches the player's trunk. Returns false if it doesn't.
    /// </summary>
    bool PredictArrival(Ball ball, out float seconds, out float height)
    {
        var way = (ball.Position - controller.Position).Flat();
        var pace = (ball.Velocity - controller.Velocity).Flat();
        float speed = MathF.Max(1, pace.Length());
        float nearest = -Vector3.Dot(way, pace) / (speed * speed);
        float aside = (way + pace * nearest).Length();
        seconds = MathF.Max(
            0,
            nearest - MathF.Sqrt(MathF.Max(0, TrunkToBallDistance * TrunkToBallDistance - aside * aside)) / speed
        );
        seconds *= 1 + PitchDimensions.BallDrag * seconds / 2;
        float fall = ball.Velocity.Y;
        height = ball.Position.Y + (fall + Physics.Gravity.Y / 2 * seconds) * seconds;
        if (height > MaxJumpHeight)
        {
            // The ball comes too high, so the player takes it once it has fallen to the height that he can reach.
            float gravity = -Physics.Gravity.Y;
            height = MaxJumpHeight;
            seconds =
                (fall + MathF.Sqrt(MathF.Max(0, fall * fall + 2 * gravity * (ball.Position.Y - height)))) / gravity;
            aside = (way + pace * seconds).Length();
        }
        return nearest > 0
            && aside < ReachDistance
            && Vector3.Dot(way.Normalised(), controller.Transform.Forward) > VisionCosine;
    }

    void StartReception(float height, float seconds)
    {
        var clip =
            height < MinHeaderHeight ? chestClip
            : height < MinJumpHeight ? headerClip
            : leapClip;
        float begins = clip.Events[0].Time;
        if (seconds > begins)
        {
            return;
        }
        touchTime = begins;
        ballHeight = height;
        usesHead = clip != chestClip;
        hasJumped = clip == leapClip;
        if (clip == leapClip)
        {
            float share = Maths.Clamp01((height - MinJumpHeight) / (MaxJumpHeight - MinJumpHeight));
            Gesture.Play(hopClip, leapClip, share, begins - seconds, withLegs: true);
        }
        else
        {
            Gesture.Play(clip, begins - seconds, withLegs: false);
        }
    }
}
