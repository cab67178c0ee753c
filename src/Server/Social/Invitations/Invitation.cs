using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>An invitation to play or to watch.</summary>
/// <param name="id">Invitations are numbered from 1.</param>
/// <param name="goal">What the player is invited to.</param>
/// <param name="time">When it was sent, in milliseconds since 1970.</param>
/// <param name="onChange">Called with the new state whenever it changes.</param>
internal sealed class Invitation(long id, PlayerSummary from, PlayerSummary to, Invitation.Goal goal, long time,
    Action<Invitation, InvitationState>? onChange)
{
    /// <summary>How many milliseconds there are to answer an invitation.</summary>
    public const long TimeToAnswer = 30_000;

    public readonly PlayerSummary from = from, to = to;
    public readonly long time = time;

    public Goal goal { get; private set; } = goal;

    public long room => goal.room;

    /// <summary>Whether the sender is a stranger to the invited player, so that the limits of <see cref="StrangerInvitationLimits"/> apply.</summary>
    public bool isFromStranger { get; init; }

    /// <summary>The current state; null at first.</summary>
    public InvitationState? state { get; private set; }

    /// <summary>Whether the invited player has received the invitation since the last change of its state.</summary>
    public bool isDelivered { get; set; }

    /// <summary>How many milliseconds are left to answer it. The time stops while the invited player is in a battle that counts.</summary>
    public long timeLeft { get; set; } = TimeToAnswer;

    /// <summary>The message that shows the invitation to the invited player.</summary>
    public Message question
        => new(goal.watches ? MessageName.OnNotifySpectatorInvite : MessageName.OnNotifyGameRequest, JSON.Serialize(new NotifyGameRequestTO
        {
            id = id, senderId = from.id, senderName = from.name, senderAvatar = from.avatar, senderBorder = from.border,
            roomId = room, matcher = (int)goal.matcher, timeLeft = (int)timeLeft,
        }));

    /// <summary>The message to the invited player when the invitation is over.</summary>
    public Message end => new(MessageName.OnNotifyRemove, JSON.Serialize(new NotifyRemoveRTO { reqId = id }));

    /// <summary>The message that tells the sender the current state.</summary>
    public Message answer => new(MessageName.OnNotifyGameAnswer, JSON.Serialize(new NotifyGameAnswerTO
    {
        userId = to.id, name = to.name, avatar = to.avatar, border = to.border, roomId = room, state = state!.Value,
    }));

    /// <returns>False if it already had this state.</returns>
    public bool Change(InvitationState next)
    {
        if (next == state) return false;
        (state, isDelivered) = (next, false);
        onChange?.Invoke(this, next);
        return true;
    }

    /// <summary>Reverses the invitation: its sender joins the room to which the other player had invited them earlier.</summary>
    public void TurnRound(Goal earlier) => goal = earlier;

    /// <param name="room">The id of the room; negative if an older client invites a friend without one.</param>
    /// <param name="watches">Whether the invited player should only watch the match.</param>
    public sealed record Goal(long room, BattleType matcher = BattleType.Custom, bool watches = false);
}
