using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Somebody asks somebody else into a room.</summary>
/// <param name="id">Invitations are numbered from 1.</param>
/// <param name="goal">Where the invited shall come.</param>
/// <param name="time">When it was sent, in milliseconds.</param>
/// <param name="onChange">Hears how it goes on, as the game of whoever has sent it does.</param>
internal sealed class Invitation(long id, Face from, Face to, Invitation.Goal goal, long time, Action<Invitation, InvitationState>? onChange)
{
    /// <summary>How many milliseconds there are to answer an invitation.</summary>
    public const long TimeToAnswer = 30_000;

    public readonly Face from = from, to = to;
    public readonly long time = time;

    public Goal goal { get; private set; } = goal;

    public long room => goal.room;

    /// <summary>The two don't know each other.</summary>
    public bool isStrange { get; init; }

    /// <summary>How it stands; none before anything was done about it.</summary>
    public InvitationState? state { get; private set; }

    /// <summary>The invited have heard the question since the state has changed. While they change servers, nobody reaches them.</summary>
    public bool isTold { get; set; }

    /// <summary>How many milliseconds are left to answer it. They stand still while the invited fight in a battle that counts.</summary>
    public long timeLeft { get; set; } = TimeToAnswer;

    /// <summary>What the game of whoever is invited hears.</summary>
    public Message question
        => new(goal.watches ? MessageName.OnNotifySpectatorInvite : MessageName.OnNotifyGameRequest, JSON.Serialize(new NotifyGameRequestTO
        {
            id = id, senderId = from.id, senderName = from.name, senderAvatar = from.avatar, senderBorder = from.border,
            roomId = room, matcher = (int)goal.matcher, timeLeft = (int)timeLeft,
        }));

    /// <summary>What the game of whoever is invited hears when there is nothing to answer any more.</summary>
    public Message end => new(MessageName.OnNotifyRemove, JSON.Serialize(new NotifyRemoveRTO { reqId = id }));

    /// <summary>What the game of whoever has sent it hears.</summary>
    public Message answer => new(MessageName.OnNotifyGameAnswer, JSON.Serialize(new NotifyGameAnswerTO
    {
        userId = to.id, name = to.name, avatar = to.avatar, border = to.border, roomId = room, state = state!.Value,
    }));

    /// <returns>False if it was so before.</returns>
    public bool Change(InvitationState next)
    {
        if (next == state) return false;
        (state, isTold) = (next, false);
        onChange?.Invoke(this, next);
        return true;
    }

    /// <summary>Turns the invitation round: whoever has sent it shall come themselves, to where the other has asked them before.</summary>
    public void TurnRound(Goal earlier) => goal = earlier;

    /// <param name="room">The number of the room.</param>
    /// <param name="watches">Whether they only come to see the match.</param>
    public sealed record Goal(long room, BattleType matcher = BattleType.Custom, bool watches = false);
}
