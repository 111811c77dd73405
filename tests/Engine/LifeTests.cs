namespace Strikora.Tests.Engine;

/// <summary>
/// Which methods of a component are called in which frame, whatever happens to the component and its object. "|"
/// separates frames.
/// </summary>
public class LifeTests
{
    static readonly List<string> log = [];

    public LifeTests() => log.Clear();

    public sealed class Actor : Component
    {
        public Action<Actor>? InWake;
        public Action<Actor>? InStart;
        public Action<Actor>? InUpdate;

        protected override void OnWake()
        {
            log.Add("wake");
            InWake?.Invoke(this);
        }

        protected override void OnEnabled() => log.Add("on");

        protected override void OnStart()
        {
            log.Add("start");
            InStart?.Invoke(this);
        }

        protected override void OnUpdate()
        {
            log.Add("update");
            var once = InUpdate;
            InUpdate = null;
            once?.Invoke(this);
        }

        protected override void OnLateUpdate() => log.Add("late");

        protected override void OnDisabled() => log.Add("off");

        protected override void OnDestroyed() => log.Add("end");
    }

    static readonly Template template = new("copy", root => root.Add<Actor>());

    public static TheoryData<string, Action<Actor>, Action<Actor>, string> Lives =>
        new()
        {
            { "plain", _ => { }, _ => { }, "wake on | start update late | update late" },
            { "disabled at first", a => a.Enabled = false, a => a.Enabled = true, "wake | | on start update late" },
            {
                "sleeping object",
                a => a.Object.SetActive(false),
                a => a.Object.SetActive(true),
                " | | wake on start update late"
            },
            {
                "sleeping parent",
                a => Asleep(a),
                a => a.Transform.Parent!.Object.SetActive(true),
                " | | wake on start update late"
            },
            {
                "off and on again",
                _ => { },
                a =>
                {
                    a.Enabled = false;
                    a.Enabled = true;
                },
                "wake on | start update late | off on update late"
            },
            {
                "object off and on again",
                _ => { },
                a =>
                {
                    a.Object.SetActive(false);
                    a.Object.SetActive(true);
                },
                "wake on | start update late | off on update late"
            },
            { "disabled in its wake", a => a.InWake = x => x.Enabled = false, _ => { }, "wake | |" },
            { "disabled in its start", a => a.InStart = x => x.Enabled = false, _ => { }, "wake on | start off |" },
            {
                "destroyed in its update",
                a => a.InUpdate = x => x.Object.Destroy(),
                _ => { },
                "wake on | start update late off end |"
            },
            {
                "destroyed at once",
                a => a.InUpdate = x => x.Object.DestroyNow(),
                _ => { },
                "wake on | start update off end |"
            },
            {
                "gone before its start",
                a => a.InWake = x => x.Object.Destroy(),
                _ => { },
                "wake on | start update late off end |"
            },
            {
                "makes a copy",
                a =>
                    a.InUpdate = _ =>
                    {
                        template.Create();
                        log.Add("made");
                    },
                _ => { },
                "wake on | start update wake on made late | start update update late late"
            },
        };

    static void Asleep(Actor actor)
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        actor.Transform.SetParent(parent.Transform);
    }

    [Theory, MemberData(nameof(Lives))]
    public void A_component_lives_in_this_order(string what, Action<Actor> before, Action<Actor> after, string expected)
    {
        Actor? actor = null;
        new Template(
            what,
            root =>
            {
                actor = root.Add<Actor>();
                before(actor);
            }
        ).Create();
        log.Add("|");
        World.Frame(.016f);
        log.Add("|");
        after(actor!);
        World.Frame(.016f);
        Assert.Equal(expected.Trim(), string.Join(' ', log).Trim());
    }
}
