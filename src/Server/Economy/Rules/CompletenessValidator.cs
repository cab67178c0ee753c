using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Checks that tables are complete. For example, each kind of chest and each rarity needs a line.</summary>
internal sealed class CompletenessValidator : EconomyValidator
{
    /// <summary>
    /// Free uses that can be missing from tables that a server's owner has changed, since these tables can be older than the free uses.
    /// </summary>
    private static readonly FreeUse[] spare = [FreeUse.Machine, FreeUse.Wait];

    /// <summary>Free uses that players can repeat for a price, so each needs this price.</summary>
    private static readonly FreeUse[] sold = [FreeUse.Row, FreeUse.Levels];

    protected override void Check()
    {
        var (gear, campaign) = (economy.gear, economy.campaign);
        ExpectAll(economy.chests, economy.chests.all.Select(chest => chest.kind).Append(ChestKind.None), nameof(Chests.all));
        ExpectAll(economy.freeUses, economy.freeUses.all.SelectMany(use => use.codes).Select(code => (FreeUse)code)
            .Concat(server == null ? [] : spare), nameof(FreeUses.all));
        foreach (var use in economy.freeUses.all)
            Expect(use.further != null || !use.codes.Any(code => sold.Contains((FreeUse)code)), use,
                "The price of further uses is missing: \"further\"");
        ExpectAll(economy.start, economy.start.features.Select(feature => feature.name), nameof(Start.features));
        ExpectAll(economy.cards, economy.cards.rarities.Select(row => row.rarity), nameof(Cards.rarities));
        foreach (var level in economy.heroes.levels)
            Expect(level.rank >= 1 && level.rank <= economy.heroes.road.Length + 1, level,
                $"Heroes have the ranks 1 to {economy.heroes.road.Length + 1}", nameof(level.rank));
        ExpectAll(gear, gear.rarities.Select(row => row.rarity), nameof(Gear.rarities));
        Expect(gear.forge.gold.Length >= int.Min(gear.forge.levels, gear.rarities.Length), gear.forge,
            "Each rarity that the forge can make needs a price", nameof(Gear.Forge.gold));
        Expect(gear.forge.percent.Length > (int)Forging.BestOfParts, gear.forge,
            $"The forge lacks a percentage for {(HeroInventoryItemRarity)gear.forge.percent.Length} artifacts", nameof(Gear.Forge.percent));
        Expect((gear.forge.levels - 1L) * gear.forge.levelPercentOff < 100, gear.forge,
            "The last levels of the forge would make artifacts for nothing", nameof(Gear.Forge.levelPercentOff));
        Expect(gear.grid.open + gear.grid.levels.Length * gear.grid.cellsPerLevel >= HeroInventoryGrid.Columns * HeroInventoryGrid.Rows, gear.grid,
            "Some cells of the bag would never be unlocked");
        var medals = records.Get<CampaignMapInfo>().SelectMany(land => land.maps).Max(map => map.maxMedals);
        Expect(campaign.stars.Length >= medals, campaign, $"Each of the {medals} medals of a map needs a reward", nameof(Campaign.stars));
        foreach (var treasure in campaign.treasures)
            Expect(treasure.rewards.Length <= campaign.chests.Length, treasure, "The treasure has more rewards than the campaign has chests",
                nameof(treasure.rewards));
    }

    private void ExpectAll<T>(object table, IEnumerable<T> lines, string field) where T : struct, Enum
    {
        var missing = Enum.GetValues<T>().Except(lines).ToArray();
        Expect(missing.Length == 0, table, $"{string.Join(", ", missing)} has no line here", field);
    }
}
