using Engine.Interface;

namespace Strikora.Control;

/// <summary>Shows the duration of a frame, and how much of it the team AI takes.</summary>
public sealed class FPS : Component
{
    const string fpsFormat = "{0:0.0} ms ({1:0.} fps), ai({2}): {3:0.000} ms";

    /// <summary>Weight (0 to 1) of the newest frame in the average that is shown.</summary>
    const float NewestFrameWeight = .1f;

    static double _aiTimer;
    static double _aiHitCount;

    public required Label fpsText;
    float deltaTime;

    public static void AddAITimer(double t)
    {
        _aiTimer += t;
        _aiHitCount++;
    }

    protected override void OnEnabled() => ToggleAITimeMeasurement(on: true);

    protected override void OnDisabled() => ToggleAITimeMeasurement(on: false);

    static void ToggleAITimeMeasurement(bool on)
    {
        foreach (var team in World.FindAll<TeamAI>())
        {
            if (team.Enabled)
            {
                team.EnableFpsDebug(on);
            }
        }
    }

    protected override void OnLateUpdate()
    {
        deltaTime += (Time.UnscaledDelta - deltaTime) * NewestFrameWeight;
        fpsText.Text = string.Format(
            CultureInfo.InvariantCulture,
            fpsFormat,
            deltaTime * 1000,
            deltaTime > 0 ? 1 / deltaTime : 0,
            _aiHitCount,
            _aiTimer
        );
        _aiTimer = 0;
        _aiHitCount = 0;
    }
}
