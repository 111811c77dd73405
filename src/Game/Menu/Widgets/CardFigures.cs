using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Menu;

/// <summary>Brings the photographs of players and cups onto their cards. On a locked card only a shape shows.</summary>
sealed class CardFigures : Component
{
    readonly List<Card> cards = [];

    sealed record Card(CardFigure Figure, Pressable Button, Action<Texture> Show)
    {
        /// <summary>As it was when its picture was last chosen.</summary>
        public bool? Locked;
        public Task<Texture> Picture => Photographs.Get(Photographs.NameOf(Figure, Button.Locked));
    }

    public bool IsReady => !Graphics.Ready || cards.TrueForAll(c => c.Picture.IsCompleted);

    public void Put(CardFigure figure, Pressable on, Action<Texture> show) => cards.Add(new(figure, on, show));

    protected override void OnUpdate()
    {
        if (!Graphics.Ready)
        {
            return;
        }
        foreach (var card in cards)
        {
            if (card.Locked == card.Button.Locked || card.Picture is not { IsCompletedSuccessfully: true } picture)
            {
                continue;
            }
            card.Locked = card.Button.Locked;
            card.Show(picture.Result);
        }
    }
}
