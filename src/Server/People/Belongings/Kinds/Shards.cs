using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shards, from which the forge makes artifacts. Their id is the rarity, from 0. Shards that the player can't use become gold.</summary>
public sealed class Shards() : CountedById(GiftType.ArtifactShard, person => person.shards)
{
    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => context.NeverOpens(FeatureId.Forge) ? 0
            : Math.Clamp(context.CountToMake((HeroInventoryItemRarity)id) * context.economy.gear.forge.shards
                - context.person.shards.GetValueOrDefault(id), 0, count);
}
