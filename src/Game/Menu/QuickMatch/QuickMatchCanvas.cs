using Engine.Animation;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// The canvas of the quick match. It shows one of its three layers at a time, and both captains, who stand in the
/// centre or beside the match settings.
/// </summary>
sealed class QuickMatchCanvas : ScreenCanvas
{
    public static readonly Vector3 TeamsLayer = Vector3.UnitX;
    public static readonly Vector3 RostersLayer = Vector3.UnitY;
    public static readonly Vector3 SettingsLayer = Vector3.UnitZ;

    /// <summary>Width in units of the settings panel between the captains.</summary>
    public const float SettingsPanelWidth = 920;
    const float FigureWidth = 595;
    const float FigureHeight = 960;
    const float SlideSeconds = .25f;

    /// <summary>
    /// Visible fraction at which a layer starts to slide in. At 0, the layer would be missing in the first frame.
    /// </summary>
    const float MinVisibleFraction = .01f;

    readonly List<QuickMatchLayerPart> parts = [];
    readonly (Element Place, float Side)[] captains;

    /// <summary>
    /// Visible fraction (0 to 1) of each layer. While one layer replaces another, both are partly visible.
    /// </summary>
    Vector3 visibleFractions = RostersLayer;

    public QuickMatchCanvas(SceneObject owner)
        : base(owner)
    {
        HeightWeight = aspect =>
            aspect < 2 ? .5f
            : aspect < 2.2f ? .75f
            : 1;
        captains = [(Add(new Element(default)), -1), (Add(new Element(default)), 1)];
    }

    public Element Home => captains[0].Place;
    public Element Away => captains[1].Place;

    /// <summary>
    /// The kit buttons below the captains, shown with the rosters. <c>Side</c> is -1 on the left and 1 on the right.
    /// </summary>
    public List<(Element Button, float Side)> KitButtons { get; } = [];

    /// <summary>The main button of each layer: team lists, rosters, settings.</summary>
    public Pressable[] MainButtons { get; set; } = [];

    /// <param name="fromX">Horizontal distance in units from which the part slides in.</param>
    public QuickMatchLayerPart AddPart(float fromX, float fromY, Vector3 layers)
    {
        parts.Add(Add(new QuickMatchLayerPart(fromX, fromY, layers)));
        return parts[^1];
    }

    /// <summary>Builds the state machine that lets one layer slide in while the last one slides out.</summary>
    public StateMachine BuildStateMachine()
    {
        var machine = new StateMachine { UsesUnscaledTime = true };
        (string State, FlagParameter Flag, Vector3 Shares)[] layers =
        [
            ("teams", machine.AddFlag(QuickMatchNew.TeamsShownFlag), TeamsLayer),
            ("rosters", machine.AddFlag(QuickMatchNew.RosterShownFlag), RostersLayer),
            ("settings", machine.AddFlag(QuickMatchNew.CustomizationShownFlag), SettingsLayer),
        ];
        var from = visibleFractions;
        AddState("rest", seconds: 0, Vector3.Zero);
        foreach (var (state, _, to) in layers)
        {
            AddState(state, SlideSeconds, to);
        }
        machine.AddTransitionFromAny("rest", machine.AddTrigger(QuickMatchNew.ResetTrigger));
        foreach (string state in (string[])["rest", "teams", "rosters", "settings"])
        {
            foreach (var (next, flag, _) in layers.Where(layer => layer.State != state))
            {
                machine.AddTransition(state, next, flag);
            }
        }
        return machine;

        void AddState(string name, float seconds, Vector3 to) =>
            machine
                .AddState(
                    name,
                    seconds,
                    at => Show(Maths.Lerp(from, to, Math.Max(MinVisibleFraction, AnimationTiming.EaseOut(at))), to)
                )
                .Exited = () => from = visibleFractions;
    }

    protected override void OnResized() => ArrangeCaptains();

    void Show(Vector3 wanted, Vector3 goal)
    {
        visibleFractions = wanted;
        ArrangeCaptains();
        foreach (var part in parts)
        {
            part.Arrange(visibleFractions, goal);
        }
        var main = MainButtons[
            goal == SettingsLayer ? 2
            : goal == TeamsLayer ? 0
            : 1
        ];
        if (main != MainButton)
        {
            MainButton = main;
            Stage.Main.Focus.Set(main);
        }
    }

    void ArrangeCaptains()
    {
        // On narrow screens the captains stand closer together.
        float close = Math.Clamp(170 + (Size.X - 1663) * .206f, 170, 223);
        float aside = (Size.X + SettingsPanelWidth) / 4;
        float x = BlendByLayer(close, close, aside);
        float bottom = BlendByLayer(76, 162, 24);
        float zoom = BlendByLayer(.958f, .875f, 1);
        foreach (var (place, side) in captains)
        {
            place.Place = Place.Bottom(side * x, bottom, FigureWidth, FigureHeight);
            place.Scale = new(zoom);
        }
        foreach (var (button, side) in KitButtons)
        {
            button.Position = new(side * close, button.Position.Y);
        }
    }

    float BlendByLayer(float inTeams, float inRosters, float inSettings) =>
        Vector3.Dot(new(inTeams, inRosters, inSettings), visibleFractions)
        / Math.Max(.001f, Vector3.Dot(Vector3.One, visibleFractions));
}
