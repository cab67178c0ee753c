using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Signs that say what a card is good for. A press tells more.</summary>
internal sealed class CardBadgesComponent : ListComponent
{
    public CardBadgesComponent() => (template, layout) = (() => new Badge(), new LineLayout(false, Theme.smallGap));

    public void SetInfo(DeckCard card)
        => Fill<Badge>(card.info.badges.Length, (button, index) => button.SetInfo(card.info.badges[index]));

    private sealed class Badge : ButtonComponent
    {
        private const float Size = 32;

        public Badge()
        {
            (kind, padding, box.minimum) = (ButtonKind.Quiet, (6, 5, 6, 9), default);
            icon.Size(Size, Size);
        }

        public void SetInfo(CardBadgeInfo badge)
        {
            SetIcon(badge.GetIconResource(IconSize.Small));
            meaning = badge.GetTitle();
            SetCallback(() =>
            {
                var words = new Group { layout = new LineLayout(true, Theme.smallGap) };
                words.Add(new TextComponent { role = TextRole.Strong }).SetText(badge.GetTitle());
                words.Add(new TextComponent()).SetText(badge.GetDescription());
                Tips.Explain(this, words);
            });
        }
    }
}
