namespace VL2.Managers.Multiplayer;

/// <summary>All that a client and the match server have to say to each other.</summary>
public static class MessageName
{
    // From the client.
    public const string Connect = "Connect", Ping = "Ping", Match = "Match", Leave = "Match.Leave", Ready = "Match.Ready",
        SetProgress = "Match.SetProgress", SetClock = "Match.SetClock", NotifyGame = "NotifyGame", StateData = "StateData",
        MatchReconnect = "MatchReconnect", SkillReverted = "SkillReverted", BattleResults = "BattleResults";

    // From the client, about the room in which it is with others.
    public const string CustomCreate = "Custom.Create", CustomJoin = "Custom.Join", CustomLeave = "Custom.Leave", CustomUpdate = "Custom.Update",
        CustomUpdateHero = "Custom.UpdateHero", CustomUpdateReady = "Custom.UpdateReady";

    /// <summary>From the server to a game that was just started: in this room a place still waits for its player.</summary>
    public const string onCustomAwaits = "Custom.onAwaits";

    // From the server about the same. How it stands there comes as onUpdate.
    public const string onCustomJoin = "Custom.onJoin", onCustomJoinFailed = "Custom.onJoinFailed", onCustomLeave = "Custom.onLeave";

    // From the server, which also passes SetClock on.
    public const string Connected = "Connected", Disconnected = "Disconnected", onPing = "onPing", onUpdate = "Match.onUpdate",
        onReadyToCountdown = "Match.onReadyToCountdown", onReady = "Match.onReady", onProgressUpdate = "Match.onProgressUpdate",
        onProgressReady = "Match.onProgressReady", onNotifyGame = "onNotifyGame", onSyncedTill = "onSyncedTill", onSyncFail = "onSyncFail",
        onSyncComplete = "onSyncComplete", onVictory = "onVictory", onBattleDrop = "onBattleDrop", onBattleResults = "onBattleResults",
        onClose = "onClose", onMatchGoesOn = "Match.onGoesOn";

    // From the client about a match that others play, and the server's answer.
    public const string Spectate = "Spectate", onSpectateJoin = "onSpectateJoin";

    /// <summary>From the server to those who play or watch: the match has asked too much of it, and is over.</summary>
    public const string onOverload = "Match.onOverload";

    /// <summary>From the server to those who play: how many watch them.</summary>
    public const string onSpectators = "onSpectators";

    /// <summary>From the server: somebody with whom the player has just played wants another match with the same people.</summary>
    public const string onWantsAgain = "Match.onWantsAgain";

    /// <summary>From the server, in and out of matches: something has come for the player, which their profile tells.</summary>
    public const string UpdateProfile = "UpdateProfile";

    /// <summary>From the server: what the player wants is at another one, or this one ends. The line goes on there.</summary>
    public const string onMove = "onMove";

    /// <summary>From the client: what its player does. From the server: what friends do now.</summary>
    public const string SetState = "SetState", OnStateList = "OnStateList";

    /// <summary>From the client: somebody shall come into its player's room, to watch.</summary>
    public const string InviteSpectator = "InviteSpectator";

    /// <summary>From older clients: a friend shall come into their player's team. All others invite them into a room of two.</summary>
    public const string InvitePartner = "InvitePartner";

    // From the server: somebody invites the player to play or to watch, doesn't any more, or hears of the player's own invitation.
    public const string OnNotifyGameRequest = "OnNotifyGameRequest", OnNotifySpectatorInvite = "OnNotifySpectatorInvite",
        OnNotifyRemove = "OnNotifyRemove",
        OnNotifyGameAnswer = "OnNotifyGameAnswer";

    /// <summary>From the server: whoever runs it says something to all.</summary>
    public const string OnNotifyBase = "OnNotifyBase";

    /// <summary>What people say to each other, from whoever says it and to all who hear it; and what they have said.</summary>
    public const string OnMsg = "OnMsg", OnMsgRefused = "OnMsgRefused", GetHistory = "GetHistory", OnHistory = "OnHistory",
        GetRoomsList = "GetRoomsList", OnRoomsList = "OnRoomsList", OnVoiceChat = "OnVoiceChat";

    /// <summary>Comes from nobody: the line says so itself when it is lost.</summary>
    public const string onDisconnect = "Int.onDisconnect";
}
