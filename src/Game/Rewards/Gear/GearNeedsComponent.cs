using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Lists the neighbours that a piece of gear wants in the bag, who can wear it, and how to get it if the player has never had it.</summary>
internal sealed class GearNeedsComponent : ListComponent
{
    private const float SignSize = 24;

    public GearNeedsComponent() => (template, layout) = (() => new Line(), LineLayout.Column(4));

    /// <param name="hero">The hero who would wear the piece; null for any hero of the player.</param>
    public void SetInfo(HeroInventoryItemInfo item, ProfileHero? hero)
    {
        (PictureId sign, Func<string> text)[] needs = [.. FindNeededNeighbours(item), .. FindWearers(item, hero), .. FindSources(item)];
        active = needs.Length > 0;
        Fill<Line>(needs.Length, (line, index) => line.SetInfo(needs[index].sign, needs[index].text));
    }

    private static IEnumerable<(PictureId sign, Func<string> text)> FindNeededNeighbours(HeroInventoryItemInfo item)
    {
        var scheme = item.GetScheme(0);
        if (scheme.stars.Length > 0)
            yield return ("icon/dot", () => GearText.GetNeighbours(item) is { Length: > 0 } wanted ? Localization.Get("Gear|Star", wanted)
                : Localization.Get("Gear|AnyStar"));
        if (scheme.diamonds.Length > 0) yield return ("icon/gem", () => Localization.Get("Gear|Diamond"));
    }

    private static IEnumerable<(PictureId sign, Func<string> text)> FindWearers(HeroInventoryItemInfo item, ProfileHero? hero)
    {
        var wearers = (hero == null ? SocialUtils.player.heroes.Where(own => own.CanPlay()) : [hero]).Where(own => item.IsFor(own.heroId)).ToArray();
        if (item.heroClientIds.Length > 0) yield return (GetSign(wearers.Length > 0), () => GearText.GetOwners(item));
        var level = HeroInventoryManager.GetLevel(item);
        if (level > 1) yield return (GetSign(Array.Exists(wearers, own => own.level >= level)), () => Localization.Get("Gear|FromLevel", level));
    }

    private static IEnumerable<(PictureId sign, Func<string> text)> FindSources(HeroInventoryItemInfo item)
    {
        var player = SocialUtils.player;
        if (player.heroInventoryOpenedItems.Contains(item.clientId)) yield break;
        var isMade = item is ArtifactInfo { slotType: not ArtifactSlotType.None };
        if (isMade && !player.NeverOpens(FeatureId.Forge)) yield return ("icon/forge", () => Localization.Get("Gear|BySmith"));
        if (!isMade && item.weight > 0 && HeroInventoryManager.drawPercents.ElementAtOrDefault((int)item.rarity) > 0
            && !player.NeverOpens(FeatureId.Shop))
            yield return ("icon/stall", () => Localization.Get("Gear|AtMarket"));
        if (HeroInventoryManager.gear.all.FirstOrDefault(other => HeroInventoryManager.gear.FindNext(other) == item) is { } before
            && HeroInventoryManager.FindMerge(before) is { } merge)
            yield return (before.iconResource, () => Localization.Get("Gear|ByMerging", GearText.GetTitle(before), merge.amount));
    }

    private static PictureId GetSign(bool isMet) => isMet ? "icon/check" : "icon/lock";

    private sealed class Line : WindowComponent
    {
        private readonly ImageComponent sign = new();
        private readonly TextComponent text = new() { role = TextRole.Small };

        public Line()
        {
            layout = LineLayout.Row(Theme.smallGap, Align.Center);
            Add(sign.Size(SignSize, SignSize));
            Add(text.Grow());
        }

        public void SetInfo(PictureId sign, Func<string> text)
        {
            this.sign.picture = sign;
            this.text.SetText(text);
        }
    }
}
