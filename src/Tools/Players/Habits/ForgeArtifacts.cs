using KX.Engine;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Takes the finished artifact from the forge, upgrades the forge, and orders the best affordable artifact that a hero still lacks.
/// </summary>
internal sealed class ForgeArtifacts : Habit
{
    private static readonly ArtifactSlotType[] sorts = [ArtifactSlotType.Weapon, ArtifactSlotType.Shield, ArtifactSlotType.Amulet];

    public override void Follow(Player player)
    {
        if (!player.person.HasOpened(player.economy, FeatureId.Forge)) return;
        var rules = player.economy.gear.forge;
        if (player.person.forge.order is { } order && order.endsAt <= player.server.clock.GetUnixTime())
        {
            MakeRoom(player);
            player.Do(Calls.Gear.TakeArtifact, new ModelTO());
        }
        while (player.person.forge.level < rules.levels && player.person.glyphs >= player.person.forge.level * rules.levelGlyphs)
            player.Do(Calls.Gear.UpgradeForge, new ModelTO());
        if (player.person.forge.order == null && FindNext(player) is { } next) player.Buy(Calls.Gear.CreateArtifact, next);
    }

    private static CreateArtifactRequestTO? FindNext(Player player)
    {
        var (rules, context) = (player.economy.gear.forge, player.CreateContext());
        var owned = player.person.gear.Keys.Concat(player.heroes.SelectMany(hero => hero.gear).Select(item => item.clientId))
            .Select(item => player.server.records.gear.Find(item, player.person.forged)).OfType<ArtifactInfo>().ToArray();
        var level = player.person.forge.level;
        return (from rarity in Enum.GetValues<HeroInventoryItemRarity>().Reverse()
                where rarity <= rules.GetBest(level) && player.person.shards.GetValueOrDefault((int)rarity) >= rules.shards
                    && player.GetBalance(Currency.Gold) >= rules.GetGold(level, rarity)
                from sort in sorts
                let count = owned.Count(artifact => artifact.slotType == sort && artifact.rarity >= rarity)
                where count < player.person.heroes.Count && context.CanMake(sort, rarity)
                orderby count
                select new CreateArtifactRequestTO { type = (int)sort, rarity = (int)rarity }).FirstOrDefault();
    }

    /// <summary>Salvages unused artifacts, those of the lowest rarity first, until there is space for a new one.</summary>
    private static void MakeRoom(Player player)
    {
        while (true)
        {
            var unworn = player.person.gear.SelectMany(stored => Enumerable.Repeat(stored.Key, stored.Value))
                .Select(item => player.server.records.gear.Find(item, player.person.forged)).OfType<ArtifactInfo>().ToArray();
            if (unworn.Length < player.economy.gear.forge.places + player.person.forge.placesBought) return;
            player.Do(Calls.Gear.DecomposeArtifact, new InventorySprayTO { id = unworn.MinBy(artifact => artifact.rarity)!.clientId });
        }
    }
}
