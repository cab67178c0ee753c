using VL2.Database;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Merges gear of the kinds that heroes wear, and salvages surplus gear of other kinds.</summary>
internal sealed class MergeGear : Habit
{
    public override void Follow(Player player)
    {
        if (!player.isEvening || !player.heroes.Any(hero => hero.gear.Count > 0)) return;
        while (FindNext(player, isWorn: true) is { } piece)
            Change(player, new() { mergeItem = new() { clientId = piece.clientId } });
        while (FindNext(player, isWorn: false) is { } piece)
            Change(player, new() { disassembleItem = new() { clientId = piece.clientId, count = 1 } });
    }

    private static HeroInventoryItemInfo? FindNext(Player player, bool isWorn)
    {
        var (gear, rules, level) = (player.server.records.gear, player.economy.gear, player.heroes.Max(hero => hero.level));
        var worn = player.heroes.SelectMany(hero => hero.gear).Select(item => HeroInventoryItemInfo.GetGroup(item.clientId)).ToHashSet();
        return (from stored in player.person.gear
                let piece = gear.Find(stored.Key, [])
                where piece is not (null or ArtifactInfo) && stored.Value >= rules.merged
                    && worn.Contains(HeroInventoryItemInfo.GetGroup(stored.Key)) == isWorn
                let rarity = rules.rarities[(int)piece.rarity]
                where !isWorn || (gear.FindNext(piece) != null && level >= rarity.mergeLevel
                    && player.GetBalance(Currency.Gold) >= rarity.mergeGold)
                orderby piece.rarity
                select piece).FirstOrDefault();
    }

    private static void Change(Player player, HeroInventorySyncRequestTO change)
    {
        change.heroId = player.heroes.MaxBy(hero => hero.level)!.clientId;
        player.Buy(Calls.Gear.Sync, change);
    }
}
