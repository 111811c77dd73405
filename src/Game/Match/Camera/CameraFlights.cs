using Engine.Animation;

namespace Strikora.Match;

/// <summary>
/// The camera's flights before the match and at kick-off, as animation clips with one bone. At the end of a clip, an event
/// calls <see cref="CameraFollowTarget.AnimationFinished"/>.
/// </summary>
public static class CameraFlights
{
    public const string PreviewFlight = "preview";
    public const string KickoffFlight = "kickoff";
    const string RestState = "rest";
    const int CameraBoneIndex = 1;
    const int FramesPerSecond = 30;

    // Seconds after which the preview has reached the home team, the away team and the centre circle.
    public const float HomeTeamTime = 5.6f;
    public const float AwayTeamTime = 10.9f;
    public const float CentreCircleTime = 15.6f;

    /// <summary>Min seconds that can be skipped. With fewer, the camera is already swinging to the stop.</summary>
    const float MinSkippedSeconds = 1.5f;

    /// <summary>Where the camera is at a time in seconds, and the point at which it looks.</summary>
    public readonly record struct Stop(float Time, Vector3 Position, Vector3 LookTarget);

    static readonly Skeleton skeleton = new()
    {
        BoneNames = ["root", "eye"],
        ParentBones = [-1, 0],
        JointOffsets = [Vector3.Zero, Vector3.Zero],
        MirrorBones = [0, 1],
    };

    /// <summary>
    /// The flight before the match: down from high above, past each team while its line-up is shown, and to the centre
    /// circle.
    /// </summary>
    public static readonly Stop[] PreviewStops =
    [
        new(0, new(-98, 46, -52), new(18, 4, 14)),
        new(HomeTeamTime, new(-26, 10, -6), new(-28, 5, 36)),
        new(9.2f, new(-18, 8, -30), new(-42, 5, 10)),
        // This stop and the next ones are far enough away to show the players in the centre circle from head to foot.
        new(AwayTeamTime, new(-2, 8, -44), new(33, 1, -19)),
        new(13.6f, new(3, 7.5f, -44), new(34, 1, -20)),
        new(CentreCircleTime, new(3, 8, -38), new(0, 4, 20)),
        new(21, new(.5f, 7, -24), new(0, 2.5f, 12)),
    ];

    /// <summary>
    /// The flight at kick-off: from beside the ball back and up to the position from which the match is shown.
    /// </summary>
    public static readonly Stop[] KickoffStops =
    [
        new(0, new(-13, 4.5f, -13), new(2, 3, 1)),
        new(1.1f, new(-9, 7, -18), new(2, 2, 1)),
        new(3, new(0, 30, -45), new(0, 1.88f, 0)),
    ];

    public static AnimationStateMachine BuildStateMachine()
    {
        var parameters = new ParameterSet();
        var camera = new AnimationStateMachine(skeleton, parameters);
        var flights = camera.AddLayer("flights");
        flights.AddState(RestState, null);
        Add(PreviewFlight, PreviewStops, Core.CameraModeMatchPreview);
        Add(KickoffFlight, KickoffStops, Core.CameraModeMatchKickoff);
        return camera;

        void Add(string name, Stop[] stops, int mode)
        {
            flights.AddState(name, CreateClip(name, stops, mode));
            flights.AddTransitionFromAnyState(name, 0, parameters.AddTrigger(name));
        }
    }

    /// <summary>Ends the present flight, so that it can begin again from its start.</summary>
    public static void Reset(Animator camera) => camera.Play(0, RestState);

    /// <summary>
    /// Whether the flight hasn't begun yet. It begins a frame or two after its trigger, and has no pose before.
    /// </summary>
    public static bool HasNotBegun(Animator camera) => camera.Seen(0).Motion == null;

    /// <summary>Position and rotation at which the flight of a camera mode begins.</summary>
    public static (Vector3 Place, Quaternion Turn) StartOfFlight(int mode) =>
        ViewAt(mode == Core.CameraModeMatchKickoff ? KickoffStops : PreviewStops, 0);

    /// <summary>Skips the preview to a time in seconds. Returns false if the preview gets there shortly anyway.</summary>
    public static bool SkipPreviewTo(Animator camera, float time)
    {
        float length = PreviewStops[^1].Time;
        if (camera.Progress(0) * length > time - MinSkippedSeconds)
        {
            return false;
        }
        camera.Play(0, PreviewFlight, time / length);
        return true;
    }

    public static Vector3 PositionOf(Pose pose) => pose.HipsOffset;

    public static Quaternion RotationOf(Pose pose) => pose.Rotations[CameraBoneIndex];

    public static (Vector3 Place, Quaternion Turn) ViewAt(Stop[] stops, float time)
    {
        int i = 0;
        while (i < stops.Length - 2 && time >= stops[i + 1].Time)
        {
            i++;
        }
        float fraction = Maths.InverseLerp(stops[i].Time, stops[i + 1].Time, time);
        Vector3 position = Curve(s => s.Position);
        Vector3 lookTarget = Curve(s => s.LookTarget);
        return (position, Maths.Look(lookTarget - position));

        // The camera passes all stops without a halt. It speeds up gently at the start and slows down at the end.
        Vector3 Curve(Func<Stop, Vector3> of)
        {
            Vector3 a = of(stops[i]);
            Vector3 b = of(stops[i + 1]);
            float span = stops[i + 1].Time - stops[i].Time;
            Vector3 from = Speed(i) * span;
            Vector3 to = Speed(i + 1) * span;
            float t = fraction;
            float t2 = t * t;
            float t3 = t2 * t;
            return a * (2 * t3 - 3 * t2 + 1) + from * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + to * (t3 - t2);
            Vector3 Speed(int at) =>
                at == 0 || at == stops.Length - 1
                    ? Vector3.Zero
                    : (of(stops[at + 1]) - of(stops[at - 1])) / (stops[at + 1].Time - stops[at - 1].Time);
        }
    }

    static Clip CreateClip(string name, Stop[] stops, int mode)
    {
        float length = stops[^1].Time;
        int frames = (int)(length * FramesPerSecond) + 1;
        var rotations = new Quaternion[frames * 2];
        var positions = new Vector3[frames];
        for (int f = 0; f < frames; f++)
        {
            rotations[f * 2] = Quaternion.Identity;
            (positions[f], rotations[f * 2 + CameraBoneIndex]) = ViewAt(stops, f * length / (frames - 1));
            if (f > 0 && Quaternion.Dot(rotations[f * 2 - 1], rotations[f * 2 + CameraBoneIndex]) < 0)
            {
                rotations[f * 2 + CameraBoneIndex] = -rotations[f * 2 + CameraBoneIndex];
            }
        }
        string end = nameof(CameraFollowTarget.AnimationFinished);
        return new()
        {
            Name = name,
            DurationSeconds = length,
            Loops = false,
            Rotations = rotations,
            HipsOffsets = positions,
            Events = [new(end, Maths.Hash(end), length, mode)],
        };
    }
}
