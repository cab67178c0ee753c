using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// One match with all who play in it. Whatever happens to it happens one after the other in its own queue, so its rules need no locks.
/// </summary>
internal sealed class Room(MatchServer server, Matching.Result match, Member[] members)
{
    private readonly RoomQueue queue = new();
    private readonly TaskCompletionSource end = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly List<string> commands = [];
    private readonly Message ready = new(MessageName.onReady, JSON.Serialize(match));
    private bool isOpen;

    public readonly MatchServer server = server;
    public readonly Matching.Result match = match;
    public readonly Member[] members = members;

    /// <summary>Nobody plays here any more, and everybody has got what the match has brought.</summary>
    public Task ended => end.Task;

    /// <summary>
    /// Lets everybody load the match. The people are here already, or have been lost since they said that they are ready; the client of the
    /// computer players comes by itself.
    /// </summary>
    public void Open()
    {
        server.rooms.Add(this);
        queue.Do(() =>
        {
            isOpen = true;
            SendToAll(ready);
        });
        foreach (var member in members)
            if (!member.isPerson) BotClient.Join(this, member);
    }

    /// <summary>
    /// The member comes with a new client: before the match is opened, or to come back into it. Then the client's
    /// <see cref="MessageName.MatchReconnect"/> follows as any other message.
    /// </summary>
    public void Enter(Member member, IClient client) => queue.Do(() =>
    {
        member.client = client;
        if (isOpen && !member.isLoaded) client.Send(ready);
    });

    public void Receive(Member member, Message message) => queue.Do(() => Hear(member, message));

    /// <summary>The line is gone. The member can come back with a new client.</summary>
    public void OnLost(Member member, IClient client) => queue.Do(() =>
    {
        if (member.client == client) member.client = null;
    });

    /// <summary>The member has gone for good, and looks for another match.</summary>
    public void Leave(Member member) => queue.Do(() => member.client = null);

    /// <summary>Time has passed.</summary>
    public void Update()
    {
    }

    private void Hear(Member member, Message message)
    {
        switch (message.func)
        {
            case MessageName.Ping when JSON.Deserialize<PingTO>(message.msg) is { } ping:
                member.client?.Send(new(MessageName.onPing, $"[{ping.ms},{server.now}]"));
                break;
            case MessageName.SetProgress when JSON.Deserialize<SetProgressData>(message.msg) is { } progress:
                OnProgress(member, progress);
                break;
            case MessageName.NotifyGame:
                commands.Add(message.msg);
                SendToAll(new(MessageName.onNotifyGame, message.msg), member);
                break;
            case MessageName.MatchReconnect:
                foreach (var command in commands) member.client?.Send(new(MessageName.onNotifyGame, command));
                member.client?.Send(new(MessageName.onSyncComplete, JSON.Serialize(new SyncComplete { error = "" })));
                break;
        }
    }

    private void OnProgress(Member member, SetProgressData progress)
    {
        if (Array.TrueForAll(members, member => member.isLoaded)) return;
        (member.progress, member.isLoaded) = (progress.value, progress.completed);
        SendToAll(new(MessageName.onProgressUpdate, JSON.Serialize(DescribeProgress())));
        if (!Array.TrueForAll(members, member => member.isLoaded)) return;
        var start = server.now + (match.isShared ? 5000 : 0);
        SendToAll(new(MessageName.onProgressReady, JSON.Serialize(new LoadedTO { gameStartTime = start })));
    }

    private ProgressData DescribeProgress() => new()
    {
        items = [.. from member in members
                    from player in member.players
                    select new ProgressData.Item
                    {
                        userId = match.connectedPlayers[player].user.id,
                        value = member.progress,
                        connected = member.client != null,
                    }],
    };

    private void SendToAll(Message message, Member? except = null)
    {
        foreach (var member in members)
            if (member != except) member.client?.Send(message);
    }
}
