using Engine.Drawing;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// Puts the photographs of players and cups on the cards of the modes. A locked card shows only a silhouette.
/// </summary>
sealed class CardFigures : Component
{
    readonly List<Card> cards = [];

    sealed record Card(CardFigure Figure, ModePicture Button)
    {
        /// <summary>Whether the card was locked when its picture was last chosen; null before that.</summary>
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
                // Loads the unlocked figure now, so that it is ready when the lock disappears.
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
