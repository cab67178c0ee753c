using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Lists the effects of the gear in a bag, with one row for each kind of gear that has stars, and one for each artifact.</summary>
internal sealed class BagBonusesComponent : ListComponent
{
    private const float IconSize = 28, StarSize = 20;

    private GearEffect[] effects = [];

    public BagBonusesComponent() => template = () => new Row();

    /// <param name="held">The piece that the player is holding. The artifact that it would replace is listed first.</param>
    public void SetInfo(HeroInventoryGrid grid, HeroInventoryItemInfo? held = null)
    {
        var rival = held == null ? null : grid.FindSameSlot(held)?.info;
        effects =
        [
            .. rival == null ? [] : new GearEffect[]
            {
                new(rival.clientId, rival.iconResource, "", () => Localization.Get("Bag|Rival", GearText.GetTitle(rival)), () => rival.Describe()),
            },
            .. from entry in new StarCount(grid.items).kinds
               let rules = HeroInventoryManager.gear.FindRules(entry.kind)
               where rules != null && entry.stars > 0
               let all = rules.customRules.Length
               select new GearEffect(entry.kind, rules.iconResource, $"{entry.stars}/{all}", () => rules.Describe(entry.stars),
                   () => Localization.Get("Bag|AllStars", rules.Describe(all))),
            .. from item in grid.items.Select(item => item.info).OfType<ArtifactInfo>()
               select new GearEffect(item.clientId, item.iconResource, "", () => item.Describe(), () => GearText.GetTitle(item)),
        ];
        Fill<Row>(effects.Length, (row, index) => row.SetInfo(effects[index]));
    }

    /// <summary>Highlights the effect of a piece that was just put into the bag.</summary>
    public void PointTo(HeroInventoryItemInfo item)
    {
        var number = item is ArtifactInfo ? item.clientId : item.group;
        var index = Array.FindIndex(effects, effect => effect.number == number);
        if (index < 0) return;
        var row = GetItem<Row>(index);
        FindInParents<ScrollComponent>()?.Center(row);
        row.motion.Hop();
    }

    /// <param name="number">The id of the kind of gear, or of the artifact.</param>
    /// <param name="stars">The number of stars and the highest number that has an effect, such as "2/5"; empty for an artifact.</param>
    /// <param name="more">The text of the tooltip. For a kind of gear, it describes the effect with the maximum number of stars.</param>
    private sealed record GearEffect(int number, PictureId icon, string stars, Func<string> text, Func<string> more);

    private sealed class Row : ButtonComponent
    {
        private readonly TextComponent stars = new() { role = TextRole.Strong };
        private readonly ImageComponent star = new() { picture = "icon/dot" };
        private readonly TextComponent text = new() { role = TextRole.Small };

        public Row()
        {
            (kind, layout, padding, box.minimum) = (ButtonKind.Bare, LineLayout.Row(Theme.smallGap, Align.Center), 0, default);
            icon.Size(IconSize, IconSize);
            Add(stars);
            Add(star.Size(StarSize, StarSize));
            Add(text.Grow());
        }

        public void SetInfo(GearEffect effect)
        {
            SetIcon(effect.icon);
            stars.active = star.active = effect.stars != "";
            stars.SetValue(effect.stars);
            text.SetText(effect.text);
            SetCallback(() =>
            {
                var words = new TextComponent();
                words.SetText(effect.more);
                Tips.Explain(this, words);
            });
        }
    }
}
