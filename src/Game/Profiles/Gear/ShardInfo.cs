using VL2.Database;

namespace VL2.Profiles;

/// <summary>The material for artifacts of one rarity. The server identifies shards by the number of that rarity.</summary>
public sealed class ShardInfo : DatabaseServerItemInfo<ShardInfo>;
