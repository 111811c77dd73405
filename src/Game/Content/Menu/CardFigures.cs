using Engine.Drawing;

namespace Strikora.Content;

/// <summary>The players and cups on the cards: each is photographed once and stays for every later visit.</summary>
sealed class CardFigures : Component
{
    const int Width = 900, Height = 1100;
    static readonly Vector3 showcase = new(0, -12000, 0);

    static readonly Dictionary<CardFigure, Texture> taken = [];

    /// <summary>Who waits for which picture.</summary>
    public readonly List<(CardFigure Figure, Action<Texture> Show)> wanted = [];

    protected override void OnStart()
    {
        if (!Graphics.Ready) return;
        foreach (var figure in wanted.Select(w => w.Figure).Distinct()) Run(Take(figure));
    }

    IEnumerator<Wait> Take(CardFigure figure)
    {
        // Its sky would stand behind them.
        while (World.Find<MenuStadium>() != null) yield return Wait.Frame;
        if (!taken.ContainsKey(figure)) yield return Wait.For(Run(figure <= CardFigure.Joy ? TakePlayer(figure) : TakeCup(figure)));
        foreach (var one in wanted) if (one.Figure == figure) one.Show(taken[figure]);
    }

    IEnumerator<Wait> TakePlayer(CardFigure figure)
    {
        var (kit, skin, number, turned) = figure switch
        {
            CardFigure.Shot => ("Kits/17_home", "Skins/fair_2", 10, 38f),
            CardFigure.Run => ("Kits/65_home", "Skins/dark_2", 7, -32f),
            _ => ("Kits/33_home", "Skins/olive_3", 9, 8f),
        };
        var outfit = Task.Run(() => Outfit.Paint(kit, skin, number));
        yield return Wait.For(outfit);
        var portrait = Portrait.Create(Width, Height, outfit.Result, turned);
        var body = portrait.Figure;
        if (figure == CardFigure.Shot) body.Play(1, "KickRightFoot", .42f);
        else if (figure == CardFigure.Joy) body.Play(0, "cheer", .17f);
        else
        {
            body[Signals.Speed] = 1;
            body.Play(0, "locomotion", .3f);
        }
        body[Signals.AnimationSpeed] = 0;
        while (portrait.Picture.Version == 0 || !WorldPainter.ShowsAll) yield return Wait.Frame;
        taken[figure] = portrait.Photograph();
    }

    IEnumerator<Wait> TakeCup(CardFigure figure)
    {
        string model = figure switch
        {
            CardFigure.Copa => "trophy_copa",
            CardFigure.Champions => "trophy_loc",
            CardFigure.Euro => "trophy_euro",
            CardFigure.Season => "trophy_season",
            _ => "trophy_tournament",
        };
        var (low, high) = PropModels.Size(model);
        float height = high.Y - low.Y;
        var cup = new SceneObject(model, Transform);
        cup.Transform.Position = showcase + new Vector3((int)figure * 100, 0, 0);
        cup.Add(new PropRenderer { Model = model });
        var eye = new SceneObject("eye", cup.Transform);
        eye.Transform.LocalPosition = new(0, low.Y + height * .5f, -height * 2.5f);
        var picture = new RenderTexture(Width, Height);
        eye.Add<Camera>(c => (c.FieldOfView, c.Near, c.Far, c.TargetTexture, c.Background) = (28, height * .1f, height * 10, picture, Colour.Clear));
        while (picture.Version == 0 || !WorldPainter.ShowsAll) yield return Wait.Frame;
        taken[figure] = picture;
        cup.Destroy();
    }
}
