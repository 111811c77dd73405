using BenchmarkDotNet.Attributes;

namespace Strikora.Bench;

/// <summary>
/// Measures one frame of a world full of objects. It should take less than a millisecond and allocate nothing.
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class FrameBench
{
    const int ComponentCount = 2000;
    const int CoroutineCount = 100;

    sealed class Mover : Component
    {
        protected override void OnUpdate() => Transform.LocalPosition += new Vector3(.01f, 0, 0);

        protected override void OnLateUpdate() => _ = Transform.Position;
    }

    sealed class CoroutineRunner : Component
    {
        bool waitsOneFrame;

        protected override void OnStart()
        {
            Run(WaitFrameOrSeconds());
            Run(ToggleWaitsOneFrame());
        }

        IEnumerator<Wait> WaitFrameOrSeconds()
        {
            while (true)
            {
                yield return waitsOneFrame ? Wait.NextFrame : Wait.Seconds(.05f);
            }
        }

        IEnumerator<Wait> ToggleWaitsOneFrame()
        {
            while (true)
            {
                waitsOneFrame = !waitsOneFrame;
                yield return Wait.NextFrame;
            }
        }
    }

    [Params(0, 200)]
    public int BodyCount;

    [GlobalSetup]
    public void Fill()
    {
        World.Clear();
        for (int i = 0; i < ComponentCount; i++)
        {
            new SceneObject("mover").Add<Mover>();
        }
        for (int i = 0; i < CoroutineCount / 2; i++)
        {
            new SceneObject("actor").Add<CoroutineRunner>();
        }
        if (BodyCount > 0)
        {
            var ground = new SceneObject("ground");
            ground.Transform.Position = new(0, -.5f, 0);
            ground.Add(new BoxCollider { Size = new(200, 1, 200) });
        }
        for (int i = 0; i < BodyCount; i++)
        {
            var one = new SceneObject("body");
            one.Transform.Position = new(i % 20 * 3, .5f, i / 20 * 3);
            one.Add<BoxCollider>();
            one.Add<RigidBody>();
        }
        for (int i = 0; i < 600; i++)
        {
            World.RunFrame(1 / 60f);
        }
    }

    [Benchmark]
    public void RunFrame() => World.RunFrame(1 / 60f);
}
