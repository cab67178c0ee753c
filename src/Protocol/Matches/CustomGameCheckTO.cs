namespace VL2.ServerApi;

/// <summary>Request to check a custom-game room.</summary>
public sealed class CustomGameCheckTO : ModelTO
{
    public long roomId;
    public string? customInvitedUserId;
}
