/*
 * Draws a round logo button with a title and marks for a locked or finished item. In a list, the
 * list supplies the context, content and position, and the cell reports presses and its place in
 * the centre through the callbacks of that context. On a screen without a list, SetCell and
 * SetSelected set the content and colours instead, and without a context the callbacks are
 * skipped.
 */
using Engine.Animation;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>Large cell with a logo and a title, for lists or alone on a screen.</summary>
sealed class SelectTeamScrollCell : ListCell<ScrollViewCellData, ScrollViewCellContext>
{
    public const float CellWidth = 274;

    public const int CellsPerView = 7;

    /// <summary>
    /// Half of 274 * 7 = 1918, so positions 0, .5 and 1 in the view lie at -959, 0 and 959.
    /// </summary>
    const float HalfViewWidth = CellWidth * CellsPerView / 2;
    /// <summary>
    /// Half of a seventh, about .071. With cells a seventh of the view apart, no two of them are
    /// this close to the centre at once.
    /// </summary>
    const float HalfCellFraction = .5f / CellsPerView;
    const float UnselectedAlpha = .3f;

    static readonly Colour logoColor = new(131, 255, 244);
    static readonly Colour lockedLogoColor = new(100, 100, 100);
    static readonly Colour lineColor = Colour.White.WithAlpha(.3f);
    /// <summary>
    /// Maps the position in the view to a scale: .6 at both ends, only .8 at .35 and .65, then 1.15
    /// in the centre, so that the middle cell stands out.
    /// </summary>
    static readonly Curve scaleCurve = new((0, .6f), (.35f, .8f), (.5f, 1.15f), (.65f, .8f), (1, .6f));
    static readonly Curve transparencyCurve = new((0, .2f), (.5f, 1), (1, .2f));

    readonly Shape line;
    readonly Image bg;
    readonly Shape logoBackground;
    readonly Image logo;
    readonly Element locked;
    readonly Element done;
    readonly Shape titleObject;
    readonly Label title;

    ScrollViewCellContext? context;
    /// <summary>
    /// Kept so that SetCell can apply the selection again after changing the colours.
    /// </summary>
    bool selected;
    bool rewardCell;

    public SelectTeamScrollCell(Place place)
        : base(place)
    {
        // Centred on the border to the next cell, 137 from this one's centre. Its length of 274 -
        // 180 = 94 just fills the gap between two buttons. It stays hidden until SetCell shows it.
        line = Add(new Shape(Place.Centre(CellWidth / 2, 0, CellWidth - 180, 8), lineColor).Hidden());
        Button = Add(new PressArea(Place.Centre(0, 0, 180, 180)) { Radius = 90, Slant = 0 });
        bg = Button.Add(new Image(Place.Fill(), "disc"));
        logoBackground = Button.Add(new Shape(Place.Centre(0, 0, 160, 160), Colours.DarkBlue, radius: 80));
        logo = Button.Add(new Image(Place.Centre(0, 0, 112, 112)));
        locked = Button.Add(new Image(Place.TopRight(-8, -8, 52, 52), "lock", Colours.Reward).Hidden());
        done = Button.Add(new Image(Place.TopRight(-8, -8, 52, 52), "check", Colours.Claim).Hidden());
        titleObject = Add(new Shape(Place.Centre(0, 126, 250, 44), Colours.Dark, radius: 8));
        title = titleObject.AddLabel(Place.Fill(left: 10, right: 10), TextStyle.Note, TextAlign.Centre);
        // Looks up the context at the time of the press, since it is set only after construction.
        Button.Clicked += () => context?.OnPressedCell?.Invoke(this);
    }

    public Pressable Button { get; }

    public override void SetContext(ScrollViewCellContext context) => this.context = context;

    public override void UpdateContent(ScrollViewCellData itemData)
    {
        logo.Sprite = itemData.sprite ?? logo.Sprite;
        title.Text = itemData.title.ToUpperInvariant();
        titleObject.Shown = itemData.title != "";
        locked.Shown = itemData.state == ScrollViewCellData.LockedState;
        done.Shown = itemData.state == ScrollViewCellData.DoneState;
        logoBackground.Fill = locked.Shown ? Colours.LockedFigure : Colours.DarkBlue;
    }

    public override void UpdatePosition(float position)
    {
        this.MoveTo(Maths.Lerp(-HalfViewWidth, HalfViewWidth, position));
        Scale = new(scaleCurve.ValueAt(position));
        logo.Alpha = transparencyCurve.ValueAt(position);
        // Holds on each move while the cell is near the centre, not only on arrival, so the
        // callback has to cope with repeated calls.
        if (MathF.Abs(position - .5f) < HalfCellFraction)
        {
            context?.OnSwitchedFocusCell?.Invoke(this);
        }
    }

    /// <summary>Sets the content of a cell that is placed by a screen, not by a list.</summary>
    public void SetCell(ScrollViewCellData itemData, bool reward)
    {
        // Set before the colours below, since TextColour depends on it.
        rewardCell = reward;
        UpdateContent(itemData);
        // Replaces the fill that UpdateContent gives a locked cell. Here the colour of the logo
        // shows the lock instead.
        logoBackground.Fill = Colours.DarkBlue;
        if (!reward)
        {
            bg.Colour = locked.Shown ? Colour.White : logoColor;
        }
        logo.Colour = locked.Shown ? lockedLogoColor : TextColour;
        // The line towards the next cell turns bright once this item is done.
        line.Fill = done.Shown ? logoColor : lineColor;
        line.Shown = true;
        // Applied again because TextColour may have changed along with rewardCell.
        SetSelected(selected);
    }

    /// <summary>
    /// Fades only the title and its background to .3 when not selected; the logo keeps its colour.
    /// </summary>
    public void SetSelected(bool isSelected)
    {
        selected = isSelected;
        float alpha = selected ? 1 : UnselectedAlpha;
        titleObject.Fill = Colour.Black.ScaleAlpha(alpha);
        title.Colour = TextColour.ScaleAlpha(alpha);
    }

    /// <summary>
    /// Adds only the effect. The lock itself disappears when the cell receives an item with another
    /// state.
    /// </summary>
    public void PlayUnlockPS() => Add(new Sparks(logoColor, flightDistance: 160));

    public void PlayDonePS() => Add(new Sparks(Colours.Claim, flightDistance: 160));

    Colour TextColour => rewardCell ? Colour.White : logoColor;
}
