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
