using Engine.Drawing;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>Brings the photographs of players and cups onto their cards. On a locked card only a shape shows.</summary>
sealed class CardFigures : Component
{
    readonly List<Card> cards = [];

    sealed record Card(CardFigure Figure, ModePicture Button)
    {
        /// <summary>As it was when its picture was last chosen.</summary>
        public bool? Locked;
        public Task<Texture> Picture => Photographs.Get(Photographs.NameOf(Figure, Button.Locked));
        public bool IsOpening => Button.Locked && (Button.IsUnlocking || Button is ModeTile { Flash: > 0 });
    }

    public bool IsReady => !Graphics.Ready || cards.TrueForAll(c => c.Picture.IsCompleted);

    public void Put(CardFigure figure, ModePicture on) => cards.Add(new(figure, on));

    protected override void OnUpdate()
    {
        if (!Graphics.Ready)
        {
            return;
        }
        foreach (var card in cards)
        {
            if (card.IsOpening)
            {
                // Read while the lock still shows, the figure is there when it goes.
                _ = Photographs.Get(Photographs.NameOf(card.Figure, locked: false));
            }
            if (card.Locked == card.Button.Locked || card.Picture is not { IsCompletedSuccessfully: true } picture)
            {
                continue;
            }
            card.Locked = card.Button.Locked;
            card.Button.Art = picture.Result;
            card.Button.IsArtPale = card.Button.Locked;
        }
    }
}
