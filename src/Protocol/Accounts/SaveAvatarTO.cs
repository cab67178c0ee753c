namespace VL2.ServerApi;

public sealed class SaveAvatarTO : ModelTO
{
    public int avatarIndex;
}
