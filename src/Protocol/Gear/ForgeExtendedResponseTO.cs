namespace VL2.ServerApi;

public sealed class ForgeExtendedResponseTO : ProfileResponseTO.ForgeTO
{
    public int gold;
    public int gems;
}
