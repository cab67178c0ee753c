namespace VL2.ServerApi;

public sealed class SaveAvatarResponseTO : ModelTO
{
    public int avatarIndex;
}
