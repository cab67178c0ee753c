using System.Reflection;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.MessageName;

namespace Game.Tests.Starter;

/// <summary>
/// Messages of a server that are valid by themselves: about a room with the player in it, a battle on a real map, or a friend's request. But nobody
/// has requested them, or they come at the wrong time.
/// </summary>
internal sealed class UnrequestedMessages(long userId, Random random)
{
    /// <summary>All messages that servers send, and also those that only the connection itself should send.</summary>
    public static readonly string[] all =
    [
        Connected, Disconnected, SetClock, UpdateProfile,
        .. typeof(MessageName).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(name => name.Name.StartsWith("on", StringComparison.OrdinalIgnoreCase)).Select(name => (string)name.GetValue(null)!),
    ];

    private const long Friend = 77;

    private readonly long room = random.Next(1, 100);
    private string lastCommand = "";
    private long tick;
    private bool isAboutRoom;
    private Matching.Result? match;

    /// <summary>The answer of a correct server.</summary>
    public string[] Answer(Message asked)
    {
        isAboutRoom = asked.func.StartsWith("Custom", StringComparison.Ordinal) || isAboutRoom && asked.func != MessageName.Match;
        if (asked.func == NotifyGame) lastCommand = asked.msg;
        if (asked.func == Ping) tick = JSON.Deserialize<PingTO>(asked.msg)!.tick;
        return asked.func switch
        {
            Connect => [Connected],
            Ping => [onPing, .. tick > 0 ? [onSyncedTill] : Array.Empty<string>()],
            CustomCreate or CustomJoin => [onCustomJoin, onUpdate],
            CustomUpdate or CustomUpdateHero => [onUpdate],
            CustomUpdateReady => [onUpdate, onReady],
            MessageName.Match => [onUpdate, onReadyToCountdown],
            Ready => [onReady],
            SetProgress => [onProgressUpdate, onProgressReady],
            MatchReconnect => [onSyncComplete, onProgressReady],
            Spectate => [onSpectateJoin, onReady],
            NotifyGame => [onNotifyGame],
            BattleResults => [onVictory, onBattleDrop, onBattleResults, onClose],
            MessageName.GetHistory => [OnHistory],
            MessageName.GetRoomsList => [OnRoomsList],
            OnMsg => [OnMsg],
            _ => [],
        };
    }

    public Message Say(string name) => new(name, name == onNotifyGame ? lastCommand : Describe(name) is { } record ? JSON.Serialize(record) : "");

    private object? Describe(string name) => name switch
    {
        onPing => new[] { ConnectionClock.GetMonotonicTime(), ConnectionClock.GetMonotonicTime() },
        onCustomAwaits or onCustomJoin => new Matching.CustomJoined { roomId = $"{room}", userId = userId },
        onCustomJoinFailed => new ResponseData<ModelTO> { error = ChooseError() },
        onCustomLeave => ChooseError(),
        onUpdate => isAboutRoom ? DescribeRoom() : match = CreateMatch(),
        onReady => match = CreateMatch(),
        onMatchGoesOn => new OngoingMatchTO { match = CreateMatch(), timeToReturn = 60_000 },
        onProgressUpdate => new ProgressData { items = [.. (match ?? CreateMatch()).connectedPlayers.Select(DescribeProgress)] },
        onProgressReady => new LoadedTO { gameStartTime = ChooseStart() },
        SetClock => new ClockTO { gameStartTime = ChooseStart(), isPaused = random.Next(2) == 0 },
        onSyncedTill or onClose => new SyncedTill { tick = tick },
        onSyncFail => new SyncFailTO { warnLevel = (SyncFail.RestoreStateAction)random.Next(5), reconnectTick = tick },
        onSyncComplete => new SyncComplete(),
        onBattleDrop => new BattleDropTO { experience = 5, heroId = 1 },
        onBattleResults => new HistoryListTO.HistoryItem { matchId = match?.roomId ?? 1, mapId = match?.mapId ?? 1, players = [] },
        onSpectateJoin => new SpectateJoinTO { roomId = $"{room}" },
        onSpectators => new SpectatorsTO { count = 3 },
        onWantsAgain => new Matching.UserInfo { id = Friend, name = "Ann" },
        onMove => new ChooseGameServerResponseTO { host = "castle", port = random.Next(1, 9), ticket = new('a', 32) },
        OnStateList => new ChatOnStateList { list = [new() { senderId = Friend, sender = "Ann", state = (byte)random.Next(5) }] },
        OnNotifyGameRequest or OnNotifySpectatorInvite
            => new NotifyGameRequestTO { id = random.Next(), senderId = Friend, senderName = "Ann", roomId = room, timeLeft = 20_000 },
        OnNotifyRemove => new NotifyRemoveRTO { reqId = 1 },
        OnNotifyGameAnswer => new NotifyGameAnswerTO { userId = Friend, name = "Ann", roomId = room, state = (InvitationState)random.Next(10) },
        OnNotifyBase => new NotifySystemTO { id = random.Next(), texts = new() { ["en"] = "Hear!" }, closesIn = random.Next(90) },
        OnNotifyConsoleAction => new NotifyConsoleActionTO { action = NotifyConsoleActionTO.UpdateCargo },
        OnMsg => DescribeLine(),
        OnHistory => new ChatHistory { room = ChatRoomName.Common, list = [DescribeLine()] },
        OnRoomsList => new RoomsList { list = [new() { room = ChatRoomName.OfPair(userId, Friend), userId = Friend, name = "Ann" }] },
        OnMsgRefused => new ChatRefusal { mark = 1, reason = ChatRefusal.TooFast },
        OnVoiceChat => new ChatMsgVoice { room = ChatRoomName.OfPair(userId, Friend), senderId = Friend, dataStr = "call" },
        _ => null,
    };

    private Error ChooseError()
    {
        var codes = Enum.GetValues<ErrorCode>();
        return new() { code = codes[random.Next(codes.Length)] };
    }

    /// <summary>Soon, or long ago, so that the game has much to catch up on.</summary>
    private long ChooseStart() => ConnectionClock.GetMonotonicTime() + random.Next(-60_000, 3000);

    private ProgressData.Item DescribeProgress(Matching.PlayerConnectionInfo player)
        => new() { userId = player.user.id, value = random.NextSingle(), connected = random.Next(20) > 0 };

    private ChatMsg DescribeLine()
        => new() { room = ChatRoomName.Common, senderId = Friend, sender = "Ann", msg = "Come here!", number = random.Next(), mark = random.Next() };

    private Matching.Result DescribeRoom()
    {
        var state = CreateMatch() with { roomId = room, gameOwnerId = userId, matcher = (int)BattleType.Custom, room = new() { isOpen = true } };
        foreach (var player in state.connectedPlayers) player.custom = new() { isReady = player.user.id != userId };
        return state;
    }

    private Matching.Result CreateMatch()
    {
        MapHeader[] maps = [.. DatabaseManager.GetFiltered<MapHeader>(map => map.multiplayer)];
        var map = maps[random.Next(maps.Length)];
        var match = MatchRecords.AssignSeats(map, random.Next(1, int.MaxValue), new(), new() { id = userId, name = "Me" });
        match.players = match.connectedPlayers.Length;
        match.matcher = (int)(isAboutRoom ? BattleType.Custom : BattleType.Rating);
        var friend = Array.Find(match.connectedPlayers, player => player.isBot)!;
        (friend.isBot, friend.user.id, friend.user.name) = (false, Friend, "Ann");
        return match;
    }
}
