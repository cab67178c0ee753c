namespace VL2.ServerApi;

public sealed class SaveAvatarBorderTO : ModelTO
{
    public int avatarBorderIndex;
}
