using KX.Content;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Notifications;

/// <summary>An invitation to a room, to a team, or to watch a match.</summary>
public sealed class NotificationGameRequest : NotificationAcceptable
{
    private readonly bool watches;

    /// <summary>The id of the player who has invited this player to their team; 0 for other invitations.</summary>
    private readonly long partner;

    /// <param name="watches">Whether the invitation is for spectators.</param>
    public NotificationGameRequest(NotifyGameRequestTO request, bool watches)
        : base(new(request.senderId, request.senderName ?? "", request.senderAvatar, request.senderBorder), FindBody(request, watches))
    {
        id = request.id;
        roomId = request.roomId;
        this.watches = watches;
        partner = request.matcher == (int)BattleType.Unranked2x2 ? request.senderId : 0;
        lifetime = lifetimeMax = request.timeLeft / 1000f;
    }

    /// <summary>The server's id for the invitation.</summary>
    public long id { get; }

    public long roomId { get; }

    public override bool leavesScreen => true;

    /// <summary>Accepts the invitation, and goes to the room if the invitation is still valid.</summary>
    public override void Accept()
    {
        if (watches) NetworkManager.CanSpectateMatch(roomId, Go);
        else NetworkManager.CanJoinCustom(roomId, Go);
    }

    /// <summary>Informs the server that the player declines. If that fails, the invitation simply expires.</summary>
    public override void Decline() => NetworkManager.DeclineRoomRequest(roomId);

    private void Go(ResponseData<GameCheckResponseTO> response)
    {
        if (response.data is not { isLike: true })
        {
            ErrorExt.ShowToPlayer(response.error ?? new() { code = ErrorCode.NOT_AVAILABLE, key = "InvitationOver" });
            return;
        }
        HomeScreen.current?.Open(HomeScreen.Play); // closes the page or battle where the player is
        if (partner != 0) HomeScreen.current?.FightBeside(partner, roomId > 0 ? roomId : null);
        else CustomGameManager.JoinRoom($"{roomId}", watches, _ => { }, ErrorExt.ShowToPlayer);
    }

    private static LocalizationKey FindBody(NotifyGameRequestTO request, bool watches)
        => watches ? "Notifications|SpectatorGameRequest"
        : request.matcher == (int)BattleType.Unranked2x2 ? "Notifications|GameRequest2x2"
        : "Notifications|GameRequest";
}
