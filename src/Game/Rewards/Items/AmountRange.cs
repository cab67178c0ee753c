using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A minimum and a maximum amount.</summary>
public readonly record struct AmountRange(int min, int max)
{
    /// <summary>
    /// The minimum and maximum amount that the rewards contribute to one resource of a price. The contents of chests are random, so the server sends
    /// a minimum and a maximum for them.
    /// </summary>
    public static AmountRange Of(IEnumerable<CargoTO> rewards, PricePart part)
        => rewards.Select(reward => Of(reward, part)).Aggregate(default(AmountRange), (sum, found) => new(sum.min + found.min, sum.max + found.max));

    public override string ToString()
        => min == max ? Localization.Write(max) : $"{Localization.Write(min)}{TextComponent.Hyphen}{Localization.Write(max)}";

    private static AmountRange Of(CargoTO reward, PricePart part)
    {
        if ((GiftType)reward.type == GiftType.Chest) return OfChest(CraftManager.GetGiftId(reward), part);
        var wanted = CraftManager.MakeCargo(part.type, part.customId, 1);
        if (!reward.IsTypeEquals(wanted)) return default;
        var count = CraftManager.GetGiftValue(reward);
        if (part.type == GiftType.Soul && CraftManager.GetGiftId(reward) == 0) return new(0, count); // the hero is random
        return GiftKinds.Get(reward).IsSame(reward, wanted) ? new(count, count) : default;
    }

    /// <summary>The amount that a chest can contribute. The minimum for souls is 0, because a random hero gets them.</summary>
    private static AmountRange OfChest(int chest, PricePart part)
    {
        var player = SocialUtils.player;
        var ranges = CraftManager.GetChestConfig(chest, player.leagueIndex).GetRanges(player);
        var isOfAnybody = part.type == GiftType.Soul;
        var found = ranges.FirstOrDefault(range => range.type == part.type && (isOfAnybody || range.id == part.customId));
        return new(isOfAnybody ? 0 : found.min, found.max);
    }
}
