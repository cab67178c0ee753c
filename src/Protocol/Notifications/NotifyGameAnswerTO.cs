namespace VL2.ServerApi;

/// <summary>How it stands with an invitation, for whoever has sent it.</summary>
public sealed class NotifyGameAnswerTO
{
    public long userId;
    public string? name;
    public int avatar;
    public int border;
    public long roomId;
    public InvitationState state;
}
