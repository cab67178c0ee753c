namespace VL2.Managers.Multiplayer;

/// <summary>The names of all messages between a client and the match server.</summary>
public static class MessageName
{
    // From the client.
    public const string Connect = "Connect", Ping = "Ping", Match = "Match", Leave = "Match.Leave", Ready = "Match.Ready",
        SetProgress = "Match.SetProgress", SetClock = "Match.SetClock", NotifyGame = "NotifyGame", StateData = "StateData",
        MatchReconnect = "MatchReconnect", SkillReverted = "SkillReverted", BattleResults = "BattleResults";

    // From the client, about a room.
    public const string CustomCreate = "Custom.Create", CustomJoin = "Custom.Join", CustomLeave = "Custom.Leave", CustomUpdate = "Custom.Update",
        CustomUpdateHero = "Custom.UpdateHero", CustomUpdateReady = "Custom.UpdateReady";

    /// <summary>From the server to a client that has just connected: a room still keeps the player's place.</summary>
    public const string onCustomAwaits = "Custom.onAwaits";

    // From the server, about a room. The room's state comes as onUpdate.
    public const string onCustomJoin = "Custom.onJoin", onCustomJoinFailed = "Custom.onJoinFailed", onCustomLeave = "Custom.onLeave";

    // From the server, which also forwards SetClock to the other clients.
    public const string Connected = "Connected", Disconnected = "Disconnected", onPing = "onPing", onUpdate = "Match.onUpdate",
        onReadyToCountdown = "Match.onReadyToCountdown", onReady = "Match.onReady", onProgressUpdate = "Match.onProgressUpdate",
        onProgressReady = "Match.onProgressReady", onNotifyGame = "onNotifyGame", onSyncedTill = "onSyncedTill", onSyncFail = "onSyncFail",
        onSyncComplete = "onSyncComplete", onVictory = "onVictory", onBattleDrop = "onBattleDrop", onBattleResults = "onBattleResults",
        onClose = "onClose", onMatchGoesOn = "Match.onGoesOn";

    // From the client, to watch a match of other players, and the server's response.
    public const string Spectate = "Spectate", onSpectateJoin = "onSpectateJoin";

    /// <summary>From the server to players and spectators: the match has overloaded it, and is over.</summary>
    public const string onOverload = "Match.onOverload";

    /// <summary>From the server to the players: how many spectators they have.</summary>
    public const string onSpectators = "onSpectators";

    /// <summary>From the server: another player wants a rematch.</summary>
    public const string onWantsAgain = "Match.onWantsAgain";

    /// <summary>From the server: the player's profile has changed, so the client has to request it again.</summary>
    public const string UpdateProfile = "UpdateProfile";

    /// <summary>From the server: the address of another server, to which the client has to connect.</summary>
    public const string onMove = "onMove";

    /// <summary>From the client: its player's status. From the server: the status of friends.</summary>
    public const string SetState = "SetState", OnStateList = "OnStateList";

    /// <summary>From the client: invites somebody to the player's room as a spectator.</summary>
    public const string InviteSpectator = "InviteSpectator";

    /// <summary>From older clients: invites a friend to the player's team. Newer clients use a room for two instead.</summary>
    public const string InvitePartner = "InvitePartner";

    // From the server: an invitation to play, one to watch, the end of an invitation, and news about an invitation that the player has sent.
    public const string OnNotifyGameRequest = "OnNotifyGameRequest", OnNotifySpectatorInvite = "OnNotifySpectatorInvite",
        OnNotifyRemove = "OnNotifyRemove",
        OnNotifyGameAnswer = "OnNotifyGameAnswer";

    /// <summary>From the server: an announcement of its owner to all players.</summary>
    public const string OnNotifyBase = "OnNotifyBase";

    /// <summary>From the server: an action for the game, such as showing a reward that has arrived.</summary>
    public const string OnNotifyConsoleAction = "OnNotifyConsoleAction";

    /// <summary>The messages of the chat and of voice calls, in both directions.</summary>
    public const string OnMsg = "OnMsg", OnMsgRefused = "OnMsgRefused", GetHistory = "GetHistory", OnHistory = "OnHistory",
        GetRoomsList = "GetRoomsList", OnRoomsList = "OnRoomsList", OnVoiceChat = "OnVoiceChat";

    /// <summary>Never sent: the connection itself reports its loss with this message.</summary>
    public const string onDisconnect = "Int.onDisconnect";
}
