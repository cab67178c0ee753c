namespace VL2.ServerApi;

public sealed class SaveAvatarBorderResponseTO : ModelTO
{
    public int avatarBorderIndex;
}
