using Engine.Animation;

namespace Strikora.Tests.Figures;

public class StateBehaviourTests
{
    sealed class ReportRecorder : Component, ISimpleAnimatorDispatcherClient, ICameraAnimatorDispatcherClient
    {
        public readonly List<(string What, int State)> Reports = [];

        public void AnimatorStateEntered(int hash) => Reports.Add(("entered", hash));

        public void AnimatorStateExited(int hash) => Reports.Add(("left", hash));

        public void AnimatorStateExited(int hash, CameraAnimatorDispatcher dispatcher) => Reports.Add(("ended", hash));
    }

    /// <summary>Plays the animation of a sliding tackle, and lists what the behaviour reports about it.</summary>
    static string[] ReportsOfSlide(Func<StateBehaviour> behaviour)
    {
        const int Layer = 2;
        var machine = FootballerStateMachine.Build(FootballerModel.Clips, behaviour);
        var figure = new SceneObject("figure").Add(new Animator { Machine = machine });
        var client = figure.Object.Add<ReportRecorder>();
        figure.Play(Layer, "slide");
        for (int frame = 0; frame < 180; frame++)
        {
            World.RunFrame(1 / 60f);
        }
        int hash = machine.Layers[Layer].States.First(state => state.Name == "slide").Hash;
        return [.. client.Reports.Where(told => told.State == hash).Select(told => told.What)];
    }

    [Fact]
    public void The_simple_dispatcher_reports_entry_and_exit() =>
        Assert.Equal(["entered", "left"], ReportsOfSlide(() => new SimpleAnimatorDispatcher()));

    [Fact]
    public void The_camera_dispatcher_reports_only_the_exit() =>
        Assert.Equal(["ended"], ReportsOfSlide(() => new CameraAnimatorDispatcher()));

    [Fact]
    public void The_length_of_a_state_is_the_time_in_which_its_clip_plays_once()
    {
        var probe = new StateLength();
        probe.Entered(null!, null!, layer: 0);
        foreach (float share in (float[])[.5f, 1, 1.5f])
        {
            World.RunFrame(.05f);
            probe.Updated(null!, null!, layer: 0, share);
        }
        Assert.Equal(.1f, probe.endTime - probe.startTime, .001f);
    }
}
