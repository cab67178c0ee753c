using VL2.Database;

namespace VL2.Profiles;

/// <summary>The shards from which artifacts of one rarity are made. The id is the number of that rarity.</summary>
public sealed class ShardInfo : DatabaseServerItemInfo<ShardInfo>;
