/*
 * Checks that sounds and news of a battle reach the player once, even if a late command forces a
 * machine to play some ticks again. Each Client holds a battle and acts as both its server and its
 * view. Commands travel through the shared list underway, which the test empties as the shared
 * clock advances, and what the view is told goes into heard. The lists of the three machines must
 * be equal in the end.
 */
using KX;
using KX.Content;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests.Battles;

/// <summary>Two people play, each on their own machine. A third machine receives everything in time.</summary>
public class LateCommandNewsTests
{
    /// <summary>
    /// This machine gives no orders. It gets commands without delay, so its list is the yardstick
    /// for the others.
    /// </summary>
    private const int Third = 2;

    private readonly ManualClock clock = new();
    private readonly List<(long time, Action message)> underway = [];
    private Client[] clients = [];

    [Theory]
    [InlineData(5)]
    [InlineData(50)]
    [InlineData(400)]
    public void EventsAreReportedOnceDespiteLateCommands(int delay)
    {
        clients = [.. Enumerable.Range(0, 3).Select(i => new Client(this, i, delay))];
        while (clock.now < 20_000)
        {
            clock.now += 17;
            // What is due is handed over before the clients advance, so a command without delay
            // arrives in the frame after it was sent. The list is copied first, since a message
            // may lead to new ones.
            foreach (var (_, message) in underway.Where(message => message.time <= clock.now).ToList()) message();
            underway.RemoveAll(message => message.time <= clock.now);
            foreach (var client in clients) client.battle.clock.UpdateTick();
            // The attacks come at 1.7 s and 2.21 s. With a delay of 400 ms the other player's
            // machine is then about 12 ticks past the command and has to go back.
            if (clock.now == 17 * 100) clients[0].Attack();
            if (clock.now == 17 * 130) clients[1].Attack();
        }
        var heard = clients[Third].heard.Order().ToList();
        Assert.Contains("caught 1", heard);
        Assert.Contains("caught 3", heard);
        // The order may differ between machines, so the lists are sorted. Entries that occur twice
        // still count twice, which reveals a repeated report.
        foreach (var client in clients) Assert.Equal(heard, client.heard.Order());
    }

    /// <summary>Players who were away must not hear the sounds of all that time at once.</summary>
    [Fact]
    public void EventsOlderThanASecondAreNotReported()
    {
        clients = [new(this, 0, 0)];
        var (battle, heard) = (clients[0].battle, clients[0].heard);
        battle.PlayFrame();
        clients[0].Attack();
        battle.PlayFrame(20_000);
        // The capture did take place within that one long frame, so the empty list below means
        // silence and not a failed attack.
        Assert.Equal(battle.players.players[0], battle.gameplay.points[1].owner);
        Assert.Empty(heard);
    }

    private sealed class Client : IMatchServer, IBattleView
    {
        public readonly Battle battle;
        public readonly List<string> heard = [];
        private readonly LateCommandNewsTests match;
        private readonly int index, delay;

        public Client(LateCommandNewsTests match, int index, int delay)
        {
            (this.match, this.index, this.delay) = (match, index, delay);
            var setup = new TestMatch { isMultiplayer = true, host = { clock = match.clock, server = this, view = this } };
            setup.race.audioUnitDeath = "death";
            setup.race.audioCatchHouse = "caught";
            // The order matters to Attack: player i owns building 2 * i, and the neutral one
            // beside it is 2 * i + 1. 40 units against 9 make the capture certain enough to be
            // expected.
            setup.Add(-600, 0, 1, 40).Add(-600, 250, 0, 9).Add(600, 0, 2, 40).Add(600, 250, 0, 9);
            battle = setup.Load();
        }

        public void Attack()
        {
            var points = battle.gameplay.points;
            battle.players.players[index].MoveUnits([points[2 * index]], points[2 * index + 1], 1);
        }

        void IMatchServer.SendCommand(NetworkPackage command)
        {
            // The sender is left out, since the command comes from its own battle.
            foreach (var other in match.clients)
                if (other != this)
                    match.underway.Add((match.clock.now + (other.index == Third ? 0 : delay),
                        () => other.battle.network.AddNetworkPackage(command, isLocal: false)));
        }

        void IBattleView.PlaySound(SoundId sound, Player? player, Vector2? position) => Record($"{sound} of {player?.index}");

        void IBattleView.OnPointAttacked(PointInfo point, Player? attacker) => Record($"attacked {point.index}");

        void IBattleView.OnPointCaptured(PointInfo point, Player oldOwner, Player newOwner) => Record($"caught {point.index}");

        void IBattleView.OnSoulReleased(Player unitOwner, Vector2 position) => Record($"soul of {unitOwner.index}");

        /// <summary>Records what is heard within a tick. Everything else are the sounds of commands, which only their sender hears.</summary>
        private void Record(string what)
        {
            if (battle.advanceTick) heard.Add(what);
        }
    }
}
