/*
 * Checks that the same commands lead to the same match, on several machines and in a replay.
 * SyncCheck gets a function that builds a battle from its host, and compares the outcome after
 * 1000 ticks; its tests differ in what the map contains. The replay tests record a match with
 * random orders, turn it into text, and play that in a fresh battle. Build gives all of them the
 * same layout, and small modules add events within the ticks.
 */
using System.Text.Json;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scripts;

namespace Simulation.Tests.Battles;

public class SameMatchTests
{
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(4, 3)]
    public void LateCommandsAndRollbacksKeepMatchInSync(int playersCount, long seed)
        => Assert.Null(new SyncCheck(host => Build(host, playersCount, isMultiplayer: true).Create(), seed, 1000).FindDifference());

    [Fact]
    public void GrassFireIsInSyncOnAllMachines()
    {
        Assert.Null(new SyncCheck(Create, seed: 4, ticks: 1000).FindDifference());

        static Battle Create(BattleServices host)
        {
            // Kept before the property is replaced: the new function passes the other slots on to
            // the old one, and would call itself without end if it read the property instead.
            var createModule = host.createModule;
            host.createModule = (slot, battle) => slot == ModuleSlot.AI ? new Lightning(battle) : createModule(slot, battle);
            var match = Build(host, playersCount: 2, isMultiplayer: true, weather: MapWeather.Rain);
            // This rectangle is the same one from which Lightning picks its places, so the fires
            // start on grass.
            match.map.environment.grass = [[new(-450, -250), new(-250, -250), new(-250, 250), new(-450, 250)]];
            return match.Create();
        }
    }

    [Fact]
    public void WallsAreInSyncOnAllMachines()
    {
        // The columns of buildings stand at x = -500, -250 and 0, so the walls are halfway between
        // neighbours, where marching units meet them.
        Assert.Null(new SyncCheck(host => Build(host, playersCount: 3, isMultiplayer: true).AddWall(-375, 0, 10).AddWall(-125, 0, 20).Create(),
            seed: 5, ticks: 1000)
            .FindDifference());
    }

    [Fact]
    public void FlyBombIsInSyncOnAllMachines()
    {
        Assert.Null(new SyncCheck(Create, seed: 7, ticks: 1000).FindDifference());

        static Battle Create(BattleServices host)
        {
            var match = Build(host, playersCount: 3, isMultiplayer: true);
            match.map.environment.flyBomb = FlyBombTests.Flight(towerOwner: 0, health: 8).map.environment.flyBomb;
            return match.Create();
        }
    }

    [Fact]
    public void OutmapUnitsAreInSyncOnAllMachines()
    {
        Assert.Null(new SyncCheck(Create, seed: 6, ticks: 1000).FindDifference());

        static Battle Create(BattleServices host)
        {
            // Two players have three buildings each, 0 to 5, so this one gets the index 6 that the
            // settings below refer to. Another player or building before it would shift that
            // number.
            var match = Build(host, playersCount: 2, isMultiplayer: true).Add(1500, 0, 2, 10);
            match.map.environment.outmapUnits.defaultItem = new()
            {
                sourcePointsIndexFrom = 6,
                timerRepeatDuration = 12,
                moveActions = [new() { time = 2, from = 6, to = 0, count = 30 }, new() { time = 5, from = 6, to = 2, count = 20 }],
            };
            return match.Create();
        }
    }

    /// <summary>People give their commands between ticks, computer players within them.</summary>
    [Fact]
    public void ReplayReproducesMatchBitForBit()
    {
        // Filled by Play and read by PlayAgain, so Play has to run first.
        var text = "";
        Assert.Null(StateHashLog.FindDifference(Play, PlayAgain));

        StateHashLog Play(long keptTick)
        {
            var (battle, log) = Start(keptTick, Battle.Mode.Default);
            new RandomOrders(battle, 1).Play(500);
            // The record goes through text and back, so a number that loses precision on the way
            // would show up as a difference too.
            text = ReplayData.Of(battle).ToString();
            return log;
        }

        StateHashLog PlayAgain(long keptTick)
        {
            var (battle, log) = Start(keptTick, Battle.Mode.Replay);
            // The orders come from the text alone here: RandomOrders is not called from outside
            // the battle as in Play.
            ReplayData.Parse(text).PlayIn(battle);
            return log;
        }
    }

    /// <summary>
    /// The computer player's last command isn't part of the match yet. And in a file that was edited by hand, commands can be anywhere.
    /// </summary>
    [Fact]
    public void ReplayContainsCommandsBeforeFirstAndAfterLastTick()
    {
        var (battle, _) = Start(-1, Battle.Mode.Default);
        var (player, points) = (battle.players.players[0], battle.gameplay.points);
        // Given before the first tick, while the second order comes after the last one. A replay
        // that plays commands only inside its ticks would miss one of them.
        player.MoveUnits([points[0]], points[1], 0.5f);
        battle.Run(50);
        player.MoveUnits([points[0]], points[2], 0.5f);
        var (again, _) = Start(-1, Battle.Mode.Replay);
        // The copy made from this has its last command moved to the front, so the player has to go
        // by the ticks in the headers and not by the order in the file.
        var replay = ReplayData.Parse(ReplayData.Of(battle).ToString());
        (replay with { commands = [replay.commands[^1], .. replay.commands.SkipLast(1)] }).PlayIn(again);
        Assert.Null(again.currentState.FindDifference(battle.currentState));
    }

    [Theory]
    [InlineData("\"MoveUnits_RPC\"", "\"Dispose\"")]
    [InlineData("[[0],[5],1]", "[[0],[5]]")]
    [InlineData("[[0],[5],1]", "[[0],[5],\"1\"]")]
    [InlineData("\"Players\"", "\"Files\"")]
    [InlineData("\"tick\"", "\"time\"")]
    [InlineData("\"commands\"", "\"orders\"")]
    public void ReplayParserRejectsUnknownCommands(string right, string wrong)
    {
        var battle = Build(new(), playersCount: 2, isMultiplayer: false).Load();
        var points = battle.gameplay.points;
        battle.players.players[0].MoveUnits([points[0]], points[1], 0.125f);
        var text = ReplayData.Of(battle).ToString();
        // The unchanged text must be accepted, and the part to be replaced must occur in it.
        // Otherwise the exception below could have another cause than the wrong word.
        Assert.Single(ReplayData.Parse(text).commands);
        Assert.Contains(right, text);
        Assert.Throws<JsonException>(() => ReplayData.Parse(text.Replace(right, wrong)));
    }

    private static (Battle, StateHashLog) Start(long keptTick, Battle.Mode mode)
    {
        // Set as a side effect of Load, which asks for the module of the FogOfWar slot. The log
        // sits in that slot to be run as part of the battle, and is therefore there only once the
        // battle is loaded.
        StateHashLog? log = null;
        var battle = Build(new()
        {
            createModule = (slot, battle) => slot switch
            {
                ModuleSlot.AI => new ComputerPlayers(battle),
                ModuleSlot.FogOfWar => log = new(battle, keptTick),
                _ => null,
            },
        }, playersCount: 2, isMultiplayer: false, mode).Load();
        return (battle, log!);
    }

    private static TestMatch Build(BattleServices host, int playersCount, bool isMultiplayer, Battle.Mode mode = Battle.Mode.Default,
        MapWeather weather = MapWeather.Clear)
    {
        var match = new TestMatch
        {
            host = host, playersCount = playersCount, isMultiplayer = isMultiplayer, battleMode = mode,
            startParameters = new() { mapWeather = weather },
        };
        // Each player gets a column with the indices 3 * i to 3 * i + 2: a home of 40 units, a
        // tower of 20 and a neutral smithy of 10. Tests refer to buildings by these numbers.
        for (var i = 0; i < playersCount; i++)
            match.Add(250 * i - 500, -300, i + 1, 40).Add(250 * i - 500, 0, i + 1, 20, PointInfo.Type.Tower)
                .Add(250 * i - 500, 300, 0, 10, PointInfo.Type.Smithy);
        return match;
    }

    private sealed class Lightning(Battle battle) : ModuleBase(battle)
    {
        public override void AdvanceTick(float deltaTime)
        {
            // The place is drawn from the battle's own generator, so a tick that is played again
            // after a rollback burns the same spot. Any other source of chance would set machines
            // apart.
            if (battle.tick % 150 == 0) battle.grassModule.fire.Burn(new(battle.random.GetFloat(-450, -250), battle.random.GetFloat(-250, 250)), 50);
        }
    }

    private sealed class ComputerPlayers(Battle battle) : ModuleBase(battle)
    {
        /// <summary>
        /// The seed differs from the 1 used for people in the replay test, so the two don't give
        /// the same orders.
        /// </summary>
        private readonly RandomOrders orders = new(battle, 2);

        public override void AdvanceTick(float deltaTime)
        {
            orders.GiveOrders();
            // Adds a command in each tick, so the record also holds many that were given while a
            // tick was being played.
            battle.players.players[1].SendEmotion((int)battle.tick);
        }
    }
}
