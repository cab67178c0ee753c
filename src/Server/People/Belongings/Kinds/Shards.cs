using VL2.Database;

namespace Server.People;

/// <summary>The forge makes artifacts from shards. Their number is the rarity, from 0 on. Those that the player can't use become gold.</summary>
public sealed class Shards() : Numbered(GiftType.ArtifactShard, person => person.shards)
{
    internal override int CountUseful(Turn turn, OwnedHero? hero)
        => Math.Clamp(turn.CountToMake((HeroInventoryItemRarity)id) * turn.economy.gear.forge.shards - turn.person.shards.GetValueOrDefault(id),
            0, count);
}
