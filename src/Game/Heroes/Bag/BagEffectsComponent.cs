using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What all pieces in a bag do together: each kind with its stars, and each artifact.</summary>
internal sealed class BagEffectsComponent : ListComponent
{
    private const float IconSize = 28, StarSize = 20;

    public BagEffectsComponent() => template = () => new Row();

    /// <param name="held">The piece that the player is about to lay down: which artifact has to go for it stands first.</param>
    public void SetInfo(HeroInventoryGrid grid, HeroInventoryItemInfo? held = null)
    {
        var rival = held == null ? null : grid.FindRival(held)?.info;
        (PictureId icon, string stars, Func<string> text)[] effects =
        [
            .. rival == null ? [] : new (PictureId, string, Func<string>)[]
            {
                (rival.iconResource, "", () => Localization.Get("Bag|Rival", GearText.GetTitle(rival))),
            },
            .. from entry in new StarCount(grid.items).kinds
               let rules = HeroInventoryManager.gear.FindRules(entry.kind)
               where rules != null && entry.stars > 0
               select (rules.iconResource, $"{entry.stars}/{rules.customRules.Length}", (Func<string>)(() => rules.Describe(entry.stars))),
            .. from item in grid.items.Select(item => item.info).OfType<ArtifactInfo>()
               select (item.iconResource, "", (Func<string>)(() => item.Describe())),
        ];
        Fill<Row>(effects.Length, (row, index) => row.SetInfo(effects[index].icon, effects[index].stars, effects[index].text));
    }

    private sealed class Row : WindowComponent
    {
        private readonly ImageComponent icon = new();
        private readonly TextComponent stars = new() { role = TextRole.Strong };
        private readonly ImageComponent star = new() { picture = "icon/star" };
        private readonly TextComponent text = new() { role = TextRole.Small };

        public Row()
        {
            layout = LineLayout.Row(Theme.smallGap, Align.Center);
            Add(icon.Size(IconSize, IconSize));
            Add(stars);
            Add(star.Size(StarSize, StarSize));
            Add(text.Grow());
        }

        /// <param name="stars">How many stars there are, and how many of them count.</param>
        public void SetInfo(PictureId icon, string stars, Func<string> text)
        {
            this.icon.picture = icon;
            this.stars.active = stars != "";
            star.active = stars != "";
            this.stars.SetValue(stars);
            this.text.SetText(text);
        }
    }
}
