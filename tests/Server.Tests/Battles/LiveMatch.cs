using Server.Battles.Judging;
using Server.Tests.Battles.Played;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.Matching;
using Network = VL2.Gameplay.Modules.Network;

namespace Server.Tests.Battles;

/// <summary>
/// A match as its clients play it: each one gives random orders for its own side, and receives those of the others late. One more client controls the
/// computer players.
/// </summary>
internal sealed class LiveMatch
{
    private const int LongestWay = 60;

    private readonly ManualClock clock = new();
    private readonly List<Client> clients = [];
    private readonly List<NetworkPackage> unjudged = [];
    private RandomGenerator chance;
    private ushort serverOrder = ushort.MaxValue;

    /// <inheritdoc cref="SeededMatch.Create"/>
    public LiveMatch(string map, long seed, params long[] people) : this(SeededMatch.Create(map, seed, people)) { }

    public LiveMatch(Result result)
    {
        (this.result, chance) = (result, new(result.roomId));
        foreach (var person in result.connectedPlayers.Where(player => !player.isBot).Select(player => player.user.id).Append(0))
            clients.Add(new(this, person));
    }

    public Result result { get; }

    /// <summary>The match of the first client.</summary>
    public Battle battle => clients[0].battle;

    /// <returns>The end of the match, as the referee has calculated it.</returns>
    public async Task<ReplaySnapshot> PlayToTheEnd()
    {
        var referee = new MatchReferee(SeededMatch.records, result);
        while (true)
        {
            var commands = Play(ticks: 300);
            var snapshot = await referee.PlayUntil(battle.tick, commands);
            if (snapshot.isOver) return snapshot;
        }
    }

    /// <summary>Continues until all clients agree and no command is in transit.</summary>
    /// <returns>The commands since the last call, in the order in which the server has received them.</returns>
    public NetworkPackage[] Play(int ticks)
    {
        for (var end = battle.tick + ticks; battle.tick < end;)
        {
            clock.now += Network.Module.ONE_TICK_TIME_MS;
            foreach (var client in clients) client.Update();
        }
        foreach (var client in clients) client.HandleAll();
        foreach (var client in clients) Assert.Null(client.battle.currentState.FindDifference(battle.currentState));
        NetworkPackage[] commands = [.. unjudged];
        unjudged.Clear();
        return commands;
    }

    /// <summary>Sends a command of the server about a player to all clients.</summary>
    /// <param name="command">One of <see cref="ServerCommand"/>.</param>
    public void Say(string command, byte player) => Spread(ServerCommand.Create(command, player, battle.tick + 30, serverOrder--), null);

    private void Spread(NetworkPackage command, Client? sender)
    {
        unjudged.Add(command);
        foreach (var client in clients)
            if (client != sender) client.Expect(command, battle.tick + chance.Next(LongestWay));
    }

    private sealed class Client : IMatchServer, ILocalPlayers
    {
        private readonly LiveMatch match;
        private readonly long person;
        private readonly RandomOrders orders;
        private readonly PriorityQueue<NetworkPackage, long> underway = new();

        public Client(LiveMatch match, long person)
        {
            (this.match, this.person) = (match, person);
            var host = new BattleServices { clock = match.clock, server = this, localPlayers = this, createModule = CreateModule };
            battle = new(SeededMatch.records.Create(match.result, match.result.CreateParameters()), host);
            orders = new(battle, match.result.roomId + match.clients.Count, player => player.userInfo!.id == person); // ids differ each time
            battle.Load();
            battle.Start();
        }

        public readonly Battle battle;

        public void Expect(NetworkPackage command, long tick) => underway.Enqueue(command, tick);

        public void Update()
        {
            while (underway.TryPeek(out var command, out var tick) && tick <= battle.tick) Handle(underway.Dequeue());
            orders.GiveOrders();
            battle.clock.UpdateTick();
        }

        public void HandleAll()
        {
            while (underway.Count > 0) Handle(underway.Dequeue());
            battle.clock.UpdateTick();
        }

        bool ILocalPlayers.IsLocalUser(long userId) => userId == person;

        void IMatchServer.SendCommand(NetworkPackage command) => match.Spread(command, this);

        private void Handle(NetworkPackage command) => battle.network.AddNetworkPackage(command, isLocal: false);

        private ModuleBase? CreateModule(ModuleSlot slot, Battle battle)
            => slot == ModuleSlot.AI && person == 0 ? new VL2.Gameplay.Modules.AI.Module(battle) : null;
    }
}
