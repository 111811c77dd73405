using Engine.Drawing;

namespace Strikora.Menu;

/// <summary>
/// Puts the photographs of players and cups on the cards of the modes. A locked card shows only a silhouette.
/// </summary>
sealed class CardFigures : Component
{
    readonly List<Card> cards = [];

    sealed record Card(CardPicture Figure, ModeButton Button)
    {
        /// <summary>Whether the card was locked when its picture was last chosen; null before that.</summary>
        public bool? WasLocked;
        public Task<Texture> Picture => Photographs.Get(Photographs.NameOf(Figure, Button.Locked));
        public bool IsUnlocking => Button.Locked && (Button.IsUnlocking || Button is ModeTile { Flash: > 0 });
    }

    public bool IsReady => !Graphics.IsReady || cards.TrueForAll(c => c.Picture.IsCompleted);

    public void AddCard(CardPicture figure, ModeButton card) => cards.Add(new(figure, card));

    protected override void OnUpdate()
    {
        if (!Graphics.IsReady)
        {
            return;
        }
        foreach (var card in cards)
        {
            if (card.IsUnlocking)
            {
                // Loads the unlocked figure now, so that it is ready when the lock disappears.
                _ = Photographs.Get(Photographs.NameOf(card.Figure, locked: false));
            }
            if (card.WasLocked == card.Button.Locked || card.Picture is not { IsCompletedSuccessfully: true } picture)
            {
                continue;
            }
            card.WasLocked = card.Button.Locked;
            card.Button.FigureTexture = picture.Result;
            card.Button.IsFigurePale = card.Button.Locked;
        }
    }
}
