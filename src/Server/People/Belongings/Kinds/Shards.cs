using VL2.Database;

namespace Server.People;

/// <summary>Shards, from which the forge makes artifacts. Their id is the rarity, from 0. Shards that the player can't use become gold.</summary>
public sealed class Shards() : Numbered(GiftType.ArtifactShard, person => person.shards)
{
    internal override int CountUseful(Turn turn, OwnedHero? hero)
        => Math.Clamp(turn.CountToMake((HeroInventoryItemRarity)id) * turn.economy.gear.forge.shards - turn.person.shards.GetValueOrDefault(id),
            0, count);
}
