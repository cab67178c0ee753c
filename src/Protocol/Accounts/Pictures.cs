namespace VL2.ServerApi;

public sealed class SaveAvatarTO : ModelTO
{
    public int avatarIndex;
}

public sealed class SaveAvatarResponseTO : ModelTO
{
    public int avatarIndex;
}

public sealed class SaveAvatarBorderTO : ModelTO
{
    public int avatarBorderIndex;
}

public sealed class SaveAvatarBorderResponseTO : ModelTO
{
    public int avatarBorderIndex;
}
