namespace VL2.ServerApi;

public sealed class SetSkinTO : ModelTO
{
    public int heroId;
    public int skinIndex;
}
