using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Brings the photographs of players and cups onto their cards.</summary>
sealed class CardFigures : Component
{
    /// <summary>Who waits for which picture.</summary>
    public readonly List<(CardFigure Figure, Action<Texture> Show)> wanted = [];

    protected override void OnStart()
    {
        foreach (var (figure, show) in wanted) Run(Bring(figure, show));
    }

    static IEnumerator<Wait> Bring(CardFigure figure, Action<Texture> show)
    {
        var picture = Photographs.Get(figure.ToString());
        yield return Wait.For(picture);
        show(picture.Result);
    }
}
