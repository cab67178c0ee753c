namespace VL2.ServerApi;

/// <summary>The player doesn't want to hear somebody any more, or does again.</summary>
public sealed class MuteTO : ModelTO
{
    public long id;
    public bool isMuted;
}
