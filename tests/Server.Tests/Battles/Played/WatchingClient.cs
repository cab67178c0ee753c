using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Network;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Played;

/// <summary>A spectator of a match.</summary>
internal sealed class WatchingClient : ILocalPlayers
{
    private readonly PlayedMatch match;
    private readonly MatchPreparation preparation;
    private MatchServerLink? link;
    private AcceptedLocalClient? client;

    public WatchingClient(PlayedMatch match, long person)
    {
        (this.match, this.person) = (match, person);
        preparation = new(new MultiplayerManager(new LocalConnection(Accept, GetTime), GetTime).BeginMatch(), new(), Load);
        preparation.Watch(new() { roomId = 1 }, new("", 0, ""));
    }

    public readonly long person;

    public Battle? battle => preparation.battle;

    public bool isWatching => preparation.state == MatchPreparation.State.Started;

    public StateRecorder? stateRecorder { get; private set; }

    public Frames frames { get; } = new();

    /// <summary>Whether the server has sent the end of the match.</summary>
    public bool knowsEnd { get; private set; }

    public void Update()
    {
        if (!isWatching)
        {
            preparation.Update(Module.ONE_TICK_TIME);
            return;
        }
        link!.Update();
        frames.Play(battle!);
    }

    public void CutConnection() => client!.Close();

    bool ILocalPlayers.IsLocalUser(long userId) => userId == person;

    private long GetTime() => match.now - 900_000;

    private Battle Load(Matching.Result result, MatchServerLink link)
    {
        this.link = link;
        var battle = new Battle(SeededMatch.records.Create(result, result.CreateParameters()) with { mode = Battle.Mode.Spectator }, new()
        {
            clock = link.clock,
            server = link,
            localPlayers = this,
            createModule = (slot, battle) => slot == ModuleSlot.FogOfWar ? stateRecorder = new(battle) : null,
        });
        battle.Load();
        return battle;
    }

    private void Accept(AcceptedLocalClient client)
    {
        this.client = client;
        var messageListener = new MessageListener(this, client);
        client.onLost = () => match.rules.matchSpectators.Leave(messageListener);
        client.onMessage = message =>
        {
            if (message.func == MessageName.Spectate) match.rules.matchSpectators.Invite(person, messageListener);
            else if (message.func == MessageName.MatchReconnect) match.rules.matchSpectators.Enter(person, messageListener, isTrusted: false);
            else if (message.func == MessageName.Ping)
                client.Send(new(MessageName.onPing, $"[{JSON.Deserialize<PingTO>(message.msg)!.ms},{match.now}]"));
        };
        client.Send(new(MessageName.Connected));
    }

    private sealed class MessageListener(WatchingClient owner, AcceptedLocalClient client) : IClient
    {
        public void Send(Message message)
        {
            client.Send(message);
            owner.knowsEnd |= message.func == MessageName.onClose;
        }

        public void Close() => client.Close();
    }
}
