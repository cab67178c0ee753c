using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Signs that say what a card is good for, and whether a quest asks for it. A press tells more.</summary>
internal sealed class CardBadgesComponent : ListComponent
{
    public CardBadgesComponent() => (template, layout) = (() => new Badge(), new LineLayout(false, Theme.smallGap));

    public void SetInfo(DeckCard card)
    {
        (PictureId sign, string title, string text)[] badges =
        [
            .. card.info.badges.Select(badge
                => (badge.GetIconResource(IconSize.Small), Localization.Get(badge.GetTitle()), Localization.Get(badge.GetDescription()))),
            .. FindQuest(card),
        ];
        Fill<Badge>(badges.Length, (button, index) => button.SetInfo(badges[index]));
    }

    /// <summary>Quests never ask for talents.</summary>
    private static IEnumerable<(PictureId sign, string title, string text)> FindQuest(DeckCard card)
    {
        if (card.rarity != null && SocialUtils.player.quests.GetQuestForSkill(card.clientId) is { } quest)
            yield return ("icon/scroll", Localization.Get("MainMenu|Quests"), Localization.Get("Deck|Wanted", quest.maxProgress - quest.progress));
    }

    private sealed class Badge : ButtonComponent
    {
        private const float Size = 32;

        public Badge()
        {
            (kind, padding, box.minimum) = (ButtonKind.Quiet, (6, 5, 6, 9), default);
            icon.Size(Size, Size);
        }

        public void SetInfo((PictureId sign, string title, string text) badge)
        {
            SetIcon(badge.sign);
            meaning = badge.title;
            SetCallback(() =>
            {
                var words = new Group { layout = new LineLayout(true, Theme.smallGap) };
                words.Add(new TextComponent { role = TextRole.Strong }).SetValue(badge.title);
                words.Add(new TextComponent()).SetValue(badge.text);
                Tips.Explain(this, words);
            });
        }
    }
}
