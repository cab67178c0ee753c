using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>The cards and the talent of somebody in a match, side by side.</summary>
public sealed class EquipmentComponent : ListComponent
{
    /// <param name="hasLevels">Small cards have no room for them.</param>
    public EquipmentComponent(float cardSize, bool hasLevels)
        => (template, layout) = (() => new Card(hasLevels).Size(cardSize, cardSize), new LineLayout(false, hasLevels ? Theme.gap : 4, Stage.Windows.Align.Center));

    public void SetCards(IEnumerable<(SkillDescriptionInfo card, int level)> cards)
    {
        var all = cards.ToArray();
        Fill<Card>(all.Length, (card, index) => card.Show(all[index].card.iconResource, all[index].level));
    }

    private sealed class Card : WindowComponent
    {
        private readonly ImageComponent icon = new();
        private readonly TextComponent number = new() { role = TextRole.Button };

        public Card(bool hasLevel)
        {
            Add(icon);
            if (hasLevel) Add(number.Align(Stage.Windows.Align.End, Stage.Windows.Align.End));
        }

        public void Show(PictureId picture, int level)
        {
            icon.picture = picture;
            number.SetValue(level);
        }
    }
}
