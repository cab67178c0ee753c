namespace VL2.Database;

public sealed class SkinGroupInfo : DatabaseItemInfo<SkinGroupInfo>
{
    public int groupId;
    public int skinIndex;
}

public struct ChallengeSeason
{
    public int challengeId;
    public int seasonId;
}

/// <summary>During one timed challenge, players see a substitute for some skins.</summary>
public enum StormtrooperFilter
{
    Any,
    Fake,
    Original,
}
