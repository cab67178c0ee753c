/*
 * Plays a random match on three machines with lost connections, pauses and failed syncs, and
 * checks that they end in the same state. In each frame the test moves the shared clock, and every
 * Client receives its due messages before it acts. Live rolls the dice for mishaps and orders, and
 * the client also plays the part of the match server for its battle. At last the machines get
 * quiet time to catch up before they are compared.
 */
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests.Battles;

/// <summary>Three people play one match, each on their own machine, with slow connections that sometimes break.</summary>
public class MatchSyncTests
{
    private const int PlayersCount = 3;

    private readonly ManualClock clock = new();

    /// <summary>The commands that the match server has received.</summary>
    private readonly List<NetworkPackage> commands = [];
    private Client[] clients = [];
    /// <summary>
    /// One generator serves all clients, so a seed repeats the whole run only as long as the draws
    /// keep their order. An added draw changes everything after it.
    /// </summary>
    private RandomGenerator chance;

    /// <summary>Regression test: with each of these seeds one machine ended with a different match.</summary>
    [Theory]
    [InlineData(39)]
    [InlineData(87)]
    [InlineData(142)]
    public void AllMachinesPlayTheSameMatchDespiteBadConnections(long seed)
    {
        chance = new(seed);
        clients = [.. Enumerable.Range(0, PlayersCount).Select(i => new Client(this, i))];
        while (clock.now < 40_000) PlayFrame(chance.Next(30), client => client.Live());
        // Fifty quiet seconds without Live: no new orders or mishaps, but messages still arrive,
        // so machines that looked away or reconnect can catch up.
        for (var i = 0; i < 10; i++) PlayFrame(5000, client => client.battle.clock.UpdateTick());
        foreach (var client in clients)
        {
            // Equal states would not be enough, as a command lost everywhere would go unnoticed.
            // The count also shows that none was recorded twice.
            Assert.Equal(commands.Count, client.battle.network.playedCommands.Count);
            Assert.Null(client.battle.SaveState().FindDifference(clients[0].battle.SaveState()));
        }
    }

    private void PlayFrame(int milliseconds, Action<Client> play)
    {
        clock.now += milliseconds;
        foreach (var client in clients)
        {
            client.Receive();
            play(client);
        }
    }

    private sealed class Client : IMatchServer
    {
        public readonly Battle battle;
        private readonly MatchSyncTests match;
        private readonly Player player;
        private readonly List<(long time, Action message)> messages = [];
        /// <summary>
        /// Until then the machine plays no frames, but its messages are still received.
        /// </summary>
        private long busyUntil;

        /// <summary>The number of the connection, since answers never arrive after it has broken.</summary>
        private int line;

        public Client(MatchSyncTests match, int index)
        {
            this.match = match;
            var setup = new TestMatch { playersCount = PlayersCount, isMultiplayer = true, host = { clock = match.clock, server = this } };
            for (var i = 0; i < PlayersCount; i++)
                setup.Add(300 * i, -300, i + 1, 40).Add(300 * i, 0, i + 1, 20, PointInfo.Type.Tower).Add(300 * i, 300, 0, 10);
            battle = setup.Load();
            player = battle.players.players[index];
        }

        /// <summary>Runs a frame, unless something happens to the machine.</summary>
        public void Live()
        {
            if (match.clock.now < busyUntil) return;
            // Cases are tried from the top, so "< 50" stands for 4 to 49 and "< 400" for 50 to
            // 399: an order in about one of eleven frames. In most frames nothing happens but the
            // update of the clock.
            switch (match.chance.Next(4000))
            {
                case 0: busyUntil = match.clock.now + match.chance.Next(30_000); return;
                case 1: LookAway(); break;
                case 2: Disconnect(); break;
                case 3: battle.session.OnSyncFail(new((SyncFail.RestoreStateAction)match.chance.Next(3), battle.tick / 2)); break;
                // Reports a tick that even the slowest machine passed 20 ticks ago.
                case < 50: battle.session.OnSyncedTill(match.clients.Min(client => client.battle.tick) - 20); break;
                case < 400: GiveOrder(); break;
            }
            battle.clock.UpdateTick();
        }

        public void Receive()
        {
            foreach (var due in messages.Where(message => message.time <= match.clock.now).ToList())
            {
                // Taken out before it runs. Messages that it adds itself wait for the next call,
                // because the loop goes over a copy.
                messages.Remove(due);
                due.message();
            }
        }

        void IMatchServer.SendCommand(NetworkPackage command)
        {
            match.commands.Add(command);
            // The delay of 20 to 319 ms is drawn for each receiver, so commands can overtake one
            // another. A broken line doesn't hold them back, so a machine may get the same command
            // here and again in the answer to MatchReconnect.
            foreach (var other in match.clients.Where(client => client != this))
                other.After(20 + match.chance.Next(300), () => other.battle.network.AddNetworkPackage(command, isLocal: false));
        }

        /// <summary>
        /// The dice are rolled at once, not after the 500 ms. One attempt in three ends with
        /// another disconnection.
        /// </summary>
        void IMatchServer.Reconnect(Action onConnected) => After(500, match.chance.Next(3) == 0 ? battle.session.OnDisconnected : onConnected);

        void IMatchServer.MatchReconnect(long lastTick, Action<string?> onComplete)
        {
            var asked = line;
            After(100, () =>
            {
                // The line has broken since the question, so the answer is dropped together with
                // onComplete.
                if (line != asked) return;
                // Chosen when the answer is given, so commands that arrived during the 100 ms are
                // included, as are those of lastTick itself.
                foreach (var command in match.commands.Where(command => command.header.tick >= lastTick).ToList())
                    battle.network.AddNetworkPackage(command, isLocal: false);
                onComplete(null);
            });
        }

        private void GiveOrder()
        {
            var points = battle.gameplay.points;
            player.MoveUnits(points.FindAll(point => point.owner == player), points[match.chance.Next(points.Count)], 0.5f);
        }

        private void LookAway()
        {
            battle.session.OnFocusChanged(false);
            After(match.chance.Next(10_000), () => battle.session.OnFocusChanged(true));
        }

        private void Disconnect()
        {
            // Counted up first, so that requests which the session makes during the next call
            // already belong to the new line.
            line++;
            battle.session.OnDisconnected();
        }

        private void After(int milliseconds, Action message) => messages.Add((match.clock.now + milliseconds, message));
    }
}
