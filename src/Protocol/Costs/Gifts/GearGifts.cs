/*
 * Groups the gear gifts, whose amounts add up except for artifacts.
 */
namespace VL2.ServerApi.Gifts;

public sealed class HeroInventoryItem : GiftBase
{
    public int id;
    public int count;
}

/// <summary>
/// Has no count, so two artifacts stay separate in a sum.
/// </summary>
public sealed class Artifact : GiftBase
{
    public ArtifactItemTO? artifactData;
    public int clientId;
}

public sealed class ArtifactShard : GiftBase
{
    public int rarity;
    public int count;
}

public sealed class Glyph : GiftBase
{
    public int count;
}
