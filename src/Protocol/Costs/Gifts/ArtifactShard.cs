/*
 * Holds an amount of shards, added up separately for each rarity.
 */
namespace VL2.ServerApi.Gifts;

public sealed class ArtifactShard : GiftBase
{
    public int rarity;
    public int count;
}
