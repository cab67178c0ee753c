namespace VL2.Database;

public sealed class SkinGroupInfo : DatabaseItemInfo<SkinGroupInfo>
{
    public int groupId;
    public int skinIndex;
}
