namespace VL2.Managers.Multiplayer;

/// <summary>The names of all messages between a client and the match server.</summary>
public static class MessageName
{
    // From the client.
    public const string Connect = "Connect", Ping = "Ping", Match = "Match", Leave = "Match.Leave", Ready = "Match.Ready",
        SetProgress = "Match.SetProgress", SetClock = "Match.SetClock", NotifyGame = "NotifyGame", StateData = "StateData",
        MatchReconnect = "MatchReconnect", SkillReverted = "SkillReverted", BattleResults = "BattleResults";

    // From the client, about the room that the player is in.
    public const string CustomCreate = "Custom.Create", CustomJoin = "Custom.Join", CustomLeave = "Custom.Leave", CustomUpdate = "Custom.Update",
        CustomUpdateHero = "Custom.UpdateHero", CustomUpdateReady = "Custom.UpdateReady";

    /// <summary>From the server to a game that has just started: a place in this room is still reserved for its player.</summary>
    public const string onCustomAwaits = "Custom.onAwaits";

    // From the server, about the room. The state of the room comes as onUpdate.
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

    /// <summary>From the server: somebody from the player's last match wants another one with the same people.</summary>
    public const string onWantsAgain = "Match.onWantsAgain";

    /// <summary>From the server, in and out of matches: the player has received something, which the client finds in their profile.</summary>
    public const string UpdateProfile = "UpdateProfile";

    /// <summary>From the server: connect to another server, since the player's request belongs there, or this one shuts down.</summary>
    public const string onMove = "onMove";

    /// <summary>From the client: its player's status. From the server: the status of friends.</summary>
    public const string SetState = "SetState", OnStateList = "OnStateList";

    /// <summary>From the client: invites somebody to its player's room, to watch.</summary>
    public const string InviteSpectator = "InviteSpectator";

    /// <summary>From older clients: invites a friend to their player's team. Newer clients invite them to a room of two.</summary>
    public const string InvitePartner = "InvitePartner";

    // From the server: an invitation to play or to watch, its withdrawal, and what has become of the player's own invitation.
    public const string OnNotifyGameRequest = "OnNotifyGameRequest", OnNotifySpectatorInvite = "OnNotifySpectatorInvite",
        OnNotifyRemove = "OnNotifyRemove",
        OnNotifyGameAnswer = "OnNotifyGameAnswer";

    /// <summary>From the server: an announcement of its owner to all players.</summary>
    public const string OnNotifyBase = "OnNotifyBase";

    /// <summary>Chat messages, from their author and to all readers, and the chat history.</summary>
    public const string OnMsg = "OnMsg", OnMsgRefused = "OnMsgRefused", GetHistory = "GetHistory", OnHistory = "OnHistory",
        GetRoomsList = "GetRoomsList", OnRoomsList = "OnRoomsList", OnVoiceChat = "OnVoiceChat";

    /// <summary>Never sent: the connection itself reports its loss with this message.</summary>
    public const string onDisconnect = "Int.onDisconnect";
}
