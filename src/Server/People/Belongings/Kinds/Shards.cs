namespace Server.People;

/// <summary>The forge makes gear of them. There are some of each rarity, from 0 on.</summary>
public sealed class Shards() : Numbered(GiftType.ArtifactShard, person => person.shards);
