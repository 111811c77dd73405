/*
 * Works as a small state machine that advances once per fixed step: it kicks the ball, collects a
 * point per step until the ball stops, stores the flight and moves on to the next settings.
 * Elevation changes fastest, and shot power rises by one step after each full run of elevations.
 * With the default steps that makes 8 elevations x 19 powers = 152 flights. OnStart has to run
 * before the first kick, because it stores the position from which flights are measured.
 */
namespace Strikora.Workshop;

/// <summary>
/// Records the flights of penalties for a grid of elevations and shot powers, by kicking the real ball again and again.
/// Space starts and stops the recording.
/// </summary>
public sealed class BallSampling : Component
{
    /// <summary>
    /// The extra .01 in both upper limits keeps the last step in the grid when repeated float
    /// additions land slightly above 40 or 1.
    /// </summary>
    const float MaxElevationDegrees = 40.01f;
    const float MaxShotPower = 1.01f;
    const float MinElevationDegrees = 5;

    /// <summary>Distance in units by which the simplified curves may differ from the recorded flight.</summary>
    const float CurveTolerance = .03f;

    public required Ball ball;
    public float angleY = MinElevationDegrees;
    public float shotPower = .1f;
    public float angleDelta = 5;
    public float shotPowerDelta = .05f;
    public required TrajectorySampleData sampleData;
    public bool resetData;
    public bool addNewData = true;
    public bool canAutoPlay = true;

    readonly List<(float Time, float Value)> distances = new(600);
    readonly List<(float Time, float Value)> heights = new(600);
    Vector3 start;
    float time;
    bool moving;
    bool kicksAutomatically;

    /// <summary>
    /// Both values exceed their limits only after the last flight, because NextSampleSettings then
    /// leaves the elevation at 45 instead of resetting it.
    /// </summary>
    public bool IsFinished => angleY > MaxElevationDegrees && shotPower > MaxShotPower;
    public bool IsRecording => moving || kicksAutomatically;

    protected override void OnStart()
    {
        start = ball.Position;
        if (resetData)
        {
            sampleData.Clear();
        }
        else if (sampleData.LastData() is { } last)
        {
            // Existing data is continued: recording resumes with the settings that follow the last
            // stored flight.
            angleY = last.AngleY;
            shotPower = last.ShotPower;
            NextSampleSettings();
        }
    }

    public void StartRecording()
    {
        kicksAutomatically = true;
        sampleData.RecordedWith = BallPhysics.ReadFrom(ball);
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed(Key.Space))
        {
            kicksAutomatically = !kicksAutomatically;
        }
    }

    protected override void OnFixedStep()
    {
        // A flight in the air comes first, so pressing Space during it still lets it finish and be
        // stored.
        if (moving)
        {
            RecordFlightStep();
        }
        else if (kicksAutomatically)
        {
            if (IsFinished)
            {
                kicksAutomatically = false;
            }
            else
            {
                KickBall();
            }
        }
    }

    void KickBall()
    {
        ball.Parent = null;
        ball.PenaltyShoot(new(0, angleY), shotPower, left: false);
        distances.Clear();
        heights.Clear();
        time = 0;
        // The curve needs its starting point at time 0, before the ball has moved.
        AddPoint();
        moving = true;
    }

    void AddPoint()
    {
        distances.Add((time, MathF.Abs(ball.Position.X - start.X)));
        heights.Add((time, ball.Position.Y));
    }

    void RecordFlightStep()
    {
        time += Time.FixedStepSeconds;
        AddPoint();
        if (ball.IsMoving)
        {
            return;
        }
        moving = false;
        // The distance has to be measured before the next line puts the ball back at the start.
        float distance = Vector3.Distance(start, ball.Position);
        ball.SetPosition(start, useDefaultY: true);
        if (addNewData)
        {
            sampleData.AddData(
                new(
                    MathF.Round(angleY, 3),
                    MathF.Round(shotPower, 3),
                    MathF.Round(distance, 3),
                    FlightCurve.FromPoints(distances, CurveTolerance),
                    FlightCurve.FromPoints(heights, CurveTolerance)
                )
            );
        }
        bool hasNext = canAutoPlay && NextSampleSettings();
        // The & keeps a stop requested with Space during the flight; a plain assignment would
        // start the kicks again.
        kicksAutomatically &= hasNext;
    }

    /// <summary>Moves on to the next elevation and shot power of the grid. Returns false after the last.</summary>
    public bool NextSampleSettings()
    {
        // For example, after 40 degrees at power .1 the sum is 45, so the next flight has 5
        // degrees at power .15.
        angleY += angleDelta;
        if (angleY <= MaxElevationDegrees)
        {
            return true;
        }
        shotPower += shotPowerDelta;
        if (shotPower > MaxShotPower)
        {
            return false;
        }
        angleY = MinElevationDegrees;
        return true;
    }
}
