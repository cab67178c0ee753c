using VL2.Database;

namespace VL2.Profiles;

/// <summary>What artifacts of one rarity are made of. The server knows shards by the number of that rarity.</summary>
public sealed class ShardInfo : DatabaseServerItemInfo<ShardInfo>;
