using System.Text.Json;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// An endless pitch with only the ball. Here the flights of penalties are recorded from which the goals predict shots.
/// </summary>
public static class BallFlightScene
{
    static readonly JsonSerializerOptions jsonOptions = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    /// <summary>
    /// Shows a recorded flight as a line in the air. Space kicks the real ball, to compare its path with the line.
    /// </summary>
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

    static (BallSampling Recorder, Ball Ball) Build()
    {
        StadiumLayout.AddGrass(null);
        var ball = BallTemplate.Template.Create<Ball>(position: new(-200, Core.BallZeroY, 0));
        return (new SceneObject("Recorder").Add(new BallSampling { ball = ball, sampleData = new() }), ball);
    }

    /// <summary>Records the whole grid of angles and powers, or a part of it, as fast as the machine can.</summary>
    public static TrajectorySampleData Record(Action<BallSampling>? settings = null)
    {
        BallSampling recorder = null!;
        Scenes.Define(-3, "recording", _ => recorder = Build().Recorder);
        Scenes.LoadNow("recording");
        settings?.Invoke(recorder);
        World.RunFrame(Time.FixedStep);
        recorder.StartRecording();
        while (recorder.IsRecording)
        {
            World.RunFrame(Time.FixedStep);
        }
        return recorder.sampleData;
    }

    public static void Save(TrajectorySampleData data, string file) =>
        File.WriteAllBytes(file, JsonSerializer.SerializeToUtf8Bytes(data, jsonOptions));
}
