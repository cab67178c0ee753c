using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>The cards and the talent of somebody in a match, side by side.</summary>
public sealed class EquipmentComponent : ListComponent
{
    /// <summary>The match is over, and with it the boosters.</summary>
    private readonly bool isUsedUp;

    /// <param name="hasLevels">Small cards have no room for them.</param>
    public EquipmentComponent(float cardSize, bool hasLevels, bool isUsedUp = false)
        => (this.isUsedUp, template, layout) = (isUsedUp, () => new Card(hasLevels).Size(cardSize, cardSize),
            new LineLayout(false, hasLevels ? Theme.gap : 4, Stage.Windows.Align.Center));

    public void SetCards(IEnumerable<EquippedCard> cards)
    {
        var all = cards.ToArray();
        Fill<Card>(all.Length, (card, index) => card.Show(all[index], isUsedUp));
    }

    private sealed class Card : WindowComponent
    {
        /// <summary>Of its side.</summary>
        private const float Sign = 0.5f;

        private readonly ImageComponent icon = new(), sign = new();
        private readonly TextComponent number = new() { role = TextRole.Button };

        public Card(bool hasLevel)
        {
            Add(icon);
            Add(sign.Align(Stage.Windows.Align.Start, Stage.Windows.Align.Start));
            if (hasLevel) Add(number.Align(Stage.Windows.Align.End, Stage.Windows.Align.End));
        }

        public void Show(EquippedCard card, bool isUsedUp)
        {
            icon.picture = card.card.iconResource;
            icon.look = card.isBooster && isUsedUp ? Look.Grey : Look.Normal;
            sign.picture = !card.isBooster ? default : isUsedUp ? "icon/gingerbread-eaten" : "icon/gingerbread";
            number.SetValue(card.level);
        }

        protected override void ArrangeParts()
        {
            sign.Size(size.x * Sign, size.y * Sign);
            base.ArrangeParts();
        }
    }
}
