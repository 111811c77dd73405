using System.Text.Json;

namespace Strikora.Content;

/// <summary>An endless pitch with the ball and nothing in its way: here the penalties are recorded that the goals know.</summary>
public static class FlightScene
{
    /// <summary>The name of the recordings among the definition data.</summary>
    public const string Data = "penaltyFlights";

    static readonly JsonSerializerOptions format = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    [DevelopmentScene("flights")]
    static void Show(Scene scene)
    {
        var (recorder, ball) = Build();
        new SceneObject("Viewer").Add<TrajectorySamples>(v => (v.ball, v.sampleData) = (ball, ball.TrajectoryData ?? new()));
        recorder.Enabled = false;
    }

    static (BallSampling Recorder, Ball Ball) Build()
    {
        StadiumLayout.AddGrass(null);
        var ball = BallTemplate.Template.Create<Ball>(position: new(-200, Core.BallZeroY, 0));
        return (new SceneObject("Recorder").Add<BallSampling>(s => (s.ball, s.sampleData) = (ball, new())), ball);
    }

    /// <summary>Plays and records the whole grid, or a part of it, as fast as the machine can.</summary>
    public static TrajectorySampleData Record(Action<BallSampling>? settings = null)
    {
        BallSampling recorder = null!;
        Scenes.Define(-3, "recording", _ => recorder = Build().Recorder);
        Scenes.LoadNow("recording");
        settings?.Invoke(recorder);
        World.Frame(Time.FixedStep);
        recorder.Begin();
        while (recorder.IsRecording) World.Frame(Time.FixedStep);
        return recorder.sampleData!;
    }

    public static void Save(TrajectorySampleData data, string file) => SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(data, format));
}
