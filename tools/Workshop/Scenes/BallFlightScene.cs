using System.Text.Json;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// An endless pitch with only the ball, on which the flights of penalties are recorded. The game predicts shots from these
/// recordings.
/// </summary>
public static class BallFlightScene
{
    static readonly JsonSerializerOptions jsonOptions = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    /// <summary>Space draws a recorded flight as a line and kicks the real ball, to compare the two.</summary>
    [DevelopmentScene("flights")]
    static IEnumerator<Wait> Show(Scene scene)
    {
        var ground = StadiumScene.BuildBowl(scene);
        while (ground.MoveNext())
        {
            yield return ground.Current;
        }
        var ball = BallTemplate.Template.Create<Ball>(position: new(-60, Core.BallZeroY, 0));
        var viewer = new SceneObject("Viewer");
        var line = viewer.Add(
            new LineRenderer
            {
                LiesFlat = false,
                Width = .35f,
                Colour = new Colour(60, 230, 255),
            }
        );
        viewer.Add(
            new TrajectorySamples
            {
                ball = ball,
                sampleData = ball.TrajectoryData ?? new(),
                line = line,
            }
        );
        var eye = new SceneObject("Eye");
        eye.Transform.Position = new(-10, 18, -78);
        eye.Transform.Rotation = Maths.Rotation(8, 0, 0);
        eye.Add(new Camera { IsMain = true });
    }

    static (BallSampling Recorder, Ball Ball) BuildRecorder()
    {
        StadiumLayout.AddGrass(null);
        var ball = BallTemplate.Template.Create<Ball>(position: new(-200, Core.BallZeroY, 0));
        return (new SceneObject("Recorder").Add(new BallSampling { ball = ball, sampleData = new() }), ball);
    }

    /// <summary>Records the flights for all elevations and shot powers, or for those that the settings choose.</summary>
    public static TrajectorySampleData Record(Action<BallSampling>? settings = null)
    {
        BallSampling recorder = null!;
        Scenes.Define(-3, "recording", _ => recorder = BuildRecorder().Recorder);
        Scenes.LoadNow("recording");
        settings?.Invoke(recorder);
        World.RunFrame(Time.FixedStepSeconds);
        recorder.StartRecording();
        while (recorder.IsRecording)
        {
            World.RunFrame(Time.FixedStepSeconds);
        }
        return recorder.sampleData;
    }

    public static void Save(TrajectorySampleData data, string file) =>
        File.WriteAllBytes(file, JsonSerializer.SerializeToUtf8Bytes(data, jsonOptions));
}
