using VL2.Database;

namespace VL2.Profiles;

/// <summary>The material for artifacts of one rarity. Its id is the number of the rarity.</summary>
public sealed class ShardInfo : DatabaseServerItemInfo<ShardInfo>;
