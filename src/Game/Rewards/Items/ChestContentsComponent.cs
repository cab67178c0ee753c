using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Shows what a chest can contain, which depends on the league in which it is opened.</summary>
public sealed class ChestContentsComponent : WindowComponent
{
    private const float LineWidth = 120, CardHeight = 68, SmallCardHeight = 48;

    /// <summary>The maximum number of cards in normal size. If there are more, all cards are smaller, so that they fit.</summary>
    private const int FewCards = 8;

    private readonly ListComponent lines = new() { template = () => new Line(), layout = new GridLayout(LineWidth, Theme.smallGap) };
    private readonly ListComponent cards = new()
    {
        template = () => new CardTileComponent(), layout = new FlowLayout(Theme.smallGap),
    };
    private readonly Line newCard = new(), moreGold = new();
    private readonly TextComponent place = new() { role = TextRole.Small };

    public ChestContentsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(place);
        Add(lines);
        Add(moreGold);
        Add(newCard);
        Add(cards);
    }

    /// <param name="league">The number of the league in which the chest is opened.</param>
    public void SetInfo(ChestInfo chest, int league)
    {
        var player = SocialUtils.player;
        var content = CraftManager.GetChestConfig(chest.clientId, league);
        var ranges = content.GetRanges(player)
            .Where(range => range.max > 0 && !GameResourcesManager.Get(range.id, range.type).gathersSilently).ToArray();
        var info = ChestContent.FindLeague(chest, league);
        place.active = info != null;
        place.SetText("Chest|League", info?.title);
        lines.Fill<Line>(ranges.Length, (line, index) =>
        {
            var (type, id, min, max) = ranges[index];
            var resource = GameResourcesManager.Get(id, type);
            line.purpose = resource.DescribeWithName;
            line.Show(resource.GetIcon(IconSize.Small), () => $"{new AmountRange(min, max)}");
        });
        moreGold.active = player.premium.IsActive(); // the amounts above already include this bonus
        moreGold.Show("villager/firefly", () => Localization.Get("Chest|MoreGold", player.premium.goldPercent));
        var missing = content.GetNewCards(player);
        newCard.active = cards.active = missing.Length > 0;
        newCard.Show("icon/card", () => Localization.Get("Chest|NewCard", content.cards?.newCards?.firstCardChance ?? 0));
        if (content.inventory != null) Add(new GearChancesComponent(HeroInventoryManager.toolboxPercents));
        var height = missing.Length > FewCards ? SmallCardHeight : CardHeight;
        cards.Fill<CardTileComponent>(missing.Length, (card, index) => card.SetInfo(missing[index], height));
    }

    private sealed class Line : WindowComponent
    {
        private const float PictureSize = 32;

        private readonly ImageComponent picture = new();
        private readonly TextComponent text = new() { role = TextRole.Strong };

        public Line()
        {
            layout = LineLayout.Row(Theme.smallGap);
            Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
            Add(text.Grow().Align(Align.Center));
        }

        public void Show(PictureId picture, Func<string> text)
        {
            this.picture.picture = picture;
            this.text.SetText(text);
        }
    }
}
