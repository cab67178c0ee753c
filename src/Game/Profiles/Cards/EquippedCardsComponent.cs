using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>Cards, talents and boosters side by side.</summary>
public sealed class EquippedCardsComponent : ListComponent
{
    /// <param name="hasLevels">Whether levels are shown. Small cards have no space for them.</param>
    public EquippedCardsComponent(float cardSize, bool hasLevels)
        => (template, layout) = (() => new Card(hasLevels).Size(cardSize, cardSize),
            LineLayout.Row(hasLevels ? Theme.gap : 4, Align.Center));

    public void SetCards(IEnumerable<EquippedCard> cards)
    {
        var all = cards.ToArray();
        Fill<Card>(all.Length, (card, index) => card.Show(all[index]));
    }

    private sealed class Card : WindowComponent
    {
        /// <summary>The size of the icon for boosters, as a share of the card's size.</summary>
        private const float Sign = 0.5f;

        private readonly ImageComponent icon = new(), sign = new();
        private readonly TextComponent number = new() { role = TextRole.Button };

        public Card(bool hasLevel)
        {
            Add(icon);
            Add(sign.Align(Align.Start, Align.Start));
            if (hasLevel) Add(number.Align(Align.End, Align.End));
        }

        public void Show(EquippedCard card)
        {
            icon.picture = card.card.iconResource;
            sign.picture = card.isBooster ? "icon/gingerbread" : default;
            number.SetValue(card.level);
        }

        protected override void ArrangeParts()
        {
            sign.Size(size.x * Sign, size.y * Sign);
            base.ArrangeParts();
        }
    }
}
