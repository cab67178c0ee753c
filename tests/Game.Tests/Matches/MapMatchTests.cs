using KX;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.ServerApi;

namespace Game.Tests.Matches;

/// <summary>Whole matches on the maps of the game.</summary>
public class MapMatchTests
{
    /// <summary>Twenty minutes. Hardly any match needs half of that, but equals can hold out long against each other.</summary>
    private const int MostTicks = 36_000;

    /// <summary>Forty seconds.</summary>
    private const int LongestRest = 1200;

    private const int HeroesCount = 8;

    private static readonly Lock records = new();

    /// <summary>As a machine has them where nobody has signed in.</summary>
    private static readonly Lazy<MatchRecords> recordsElsewhere = new(MatchRecords.Load);

    /// <summary>Without those of campaigns, whose lessons, walls and scripts lead to other ends.</summary>
    public static TheoryData<string> maps => [.. FindMaps(map => map.isForFreePlay)];

    [Theory]
    [MemberData(nameof(maps))]
    public void WhoAttacksMoreOftenDefeatsAllOthers(string map)
    {
        var battle = Create(map, new(), isMultiplayer: false, areEqual: true);
        battle.Load();
        battle.Start();
        var players = battle.players.players;
        var conqueror = players[^1];
        while (!battle.isOver && battle.tick < MostTicks)
        {
            foreach (var player in players)
                if (battle.tick % (player == conqueror ? 100 : 1500) == 0) Attack(player);
            battle.AdvanceTick();
        }
        Assert.All(players, player => Assert.Equal(player == conqueror, player.values.winner));
        Assert.All(players, player => Assert.Equal(player != conqueror, player.values.dead));
        Assert.DoesNotContain(battle.gameplay.points, point => players.Contains(point.owner) && point.owner != conqueror);
    }

    /// <summary>
    /// The best build as well as fight, though who wins early may have had no time for it, and never rest for long. Sudden death
    /// can end in several who share the victory. The files of the recorded match alone lead to the same end again, however far they
    /// have come before.
    /// </summary>
    [Theory]
    [MemberData(nameof(maps))]
    public void ComputerPlayersFightUntilOneHasWon(string map)
    {
        var clock = new ManualClock();
        var battle = Create(map, new() { clock = clock, createModule = CreateComputerPlayers }, isMultiplayer: false);
        battle.Load();
        battle.Start();
        while (!battle.isOver && battle.tick < MostTicks)
        {
            clock.now += VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
        }
        var winner = Array.Find(battle.players.players, player => player.values.winner);
        Assert.NotNull(winner);
        var orders = battle.network.playedCommands.Where(command => command.header.playerIndex == winner.index).ToList();
        Assert.Superset(new HashSet<string>(["MoveUnits_RPC", "UpgradeBuildings_RPC"]), battle.network.playedCommands.Select(order => order.methodName).ToHashSet());
        Assert.All(orders.Zip(orders.Skip(1)), pair => Assert.InRange(pair.Second.header.tick - pair.First.header.tick, 0, LongestRest));

        var script = SaveAndRead(battle);
        var again = new Battle(MatchMaker.Create(script) with { mode = Battle.Mode.Replay }, new() { createModule = CreateComputerPlayers });
        again.Load();
        again.Start();
        script.PlayIn(again);
        Assert.Null(again.currentState.FindDifference(battle.currentState));

        static ModuleBase? CreateComputerPlayers(ModuleSlot slot, Battle battle)
            => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null;
    }

    private static MatchScript SaveAndRead(Battle battle)
    {
        var folder = Directory.CreateTempSubdirectory("replays-").FullName;
        var (match, script) = (LocalMatch.Describe(battle, new(battle)), MatchScript.Of(battle));
        match.script = script with { commands = [] };
        Assert.True(new LocalReplayStorage(folder).SaveReplay(match, script.commands));
        var storage = new LocalReplayStorage(folder);
        var read = storage.LoadReplay(Assert.Single(storage.LoadHeaders()));
        Directory.Delete(folder, recursive: true);
        return read;
    }

    /// <summary>
    /// Computer players against a person, on all maps at the same time: matches share nothing. Every other run is that of another machine,
    /// which knows the match only by what the server says of it. Each map has its own weather, and all there
    /// is of a summer's day, on which grass burns, or of a winter's day. On these days all heroes come and cast what they can. No two have
    /// grown alike. Only where somebody learns to play computer players sleep.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(MapSeason.Summer)]
    [InlineData(MapSeason.Winter)]
    public void LateCommandsLeadToTheSameMatchOnAllMaps(MapSeason? storms)
    {
        var differences = FindMaps(map => !map.tutorial).AsParallel().Select(map => $"{map}: {Check(map)}");
        Assert.All(differences, found => Assert.EndsWith(": ", found));

        string? Check(string map)
        {
            List<Battle> runs = [];
            var difference = new SyncCheck(host =>
            {
                runs.Add(Create(map, host, isMultiplayer: true, storms: storms, isElsewhere: runs.Count % 2 == 1));
                return runs[^1];
            }, seed: 5, ticks: 700).FindDifference();
            return difference ?? (storms == MapSeason.Summer ? FindMissing(runs[0]) : null);
        }
    }

    /// <summary>Maps teach only where everything is as easy as can be.</summary>
    [Fact]
    public void LateCommandsLeadToTheSameLesson()
    {
        var differences = FindMaps(map => map.tutorial).AsParallel().Select(map => $"{map}: {new SyncCheck(host => CreateLesson(map, host), seed: 5, ticks: 1200).FindDifference()}").ToList();
        Assert.NotEmpty(differences);
        Assert.All(differences, found => Assert.EndsWith(": ", found));

        static Battle CreateLesson(string map, BattleHost host)
        {
            var battle = Create(map, host, isMultiplayer: true, complexity: AIComplexity.Easy);
            Assert.True(battle.setup.isLesson);
            return battle;
        }
    }

    /// <summary>Everybody casts all that there is, again and again.</summary>
    [Theory]
    [MemberData(nameof(Decks.all), MemberType = typeof(Decks))]
    public void EverySkillLeadsToTheSameMatchForEverybody(string deck)
    {
        List<Battle> runs = [];
        Assert.Null(new SyncCheck(Create, seed: 6, ticks: 900).FindDifference());
        Assert.Empty(Decks.FindUnused(runs[0]));

        Battle Create(BattleHost host)
        {
            var createModule = host.createModule;
            host.createModule = (slot, battle) => slot == ModuleSlot.UnitsEffects ? new RestlessHeroes(battle) : createModule(slot, battle);
            runs.Add(MapMatchTests.Create("maps/two-fords", host, isMultiplayer: true, deck: deck));
            return runs[^1];
        }
    }

    /// <summary>Names what a test of a summer's day has not seen.</summary>
    private static string? FindMissing(Battle battle)
    {
        var (players, grass) = (battle.players.players, battle.currentState.grass);
        var comesFromOutside = battle.map.environment.outmapUnits.countOnMap < battle.map.points.list.Count;
        if (!comesFromOutside && !battle.network.playedCommands.Any(order => players[order.header.playerIndex].isBot)) return "no computer player has acted";
        return Enumerable.Range(0, grass.count).Any(i => grass[i].isBurnedOut) ? null : "no grass has burned";
    }

    private static IEnumerable<string> FindMaps(Func<MapHeader, bool> filter)
    {
        DatabaseManager.LoadIfNeeded();
        return DatabaseManager.GetFiltered(filter).Select(map => map.name);
    }

    /// <summary>Only matches run at the same time, not the search for records.</summary>
    private static Battle Create(
        string name, BattleHost host, bool isMultiplayer, MapSeason? storms = null, string? deck = null, bool isElsewhere = false, bool areEqual = false,
        AIComplexity complexity = AIComplexity.Expert)
    {
        var parameters = new Matching.Parameters { emulator = !isMultiplayer, real = isMultiplayer, aiComplexity = complexity };
        lock (records)
        {
            DatabaseManager.LoadIfNeeded();
            var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == name)!;
            var match = MatchMaker.Seat(map, 1, parameters, isMultiplayer ? new() : null) with { aiComplexity = parameters.aiComplexity };
            foreach (var (i, player) in match.connectedPlayers.Index())
            {
                if (deck != null) player.user.hero = Decks.Choose(deck);
                if (storms != null) player.user.hero.clientId = 1 + (map.mapId + i) % HeroesCount;
                if (!areEqual) Growth.Give(player.user, DatabaseManager.instance.matches, seed: map.mapId + i);
            }
            if (isElsewhere) (match, host.profile) = (JSON.Deserialize<Matching.Result>(JSON.Serialize(match))!, new ComputersHere());
            var setup = isElsewhere ? recordsElsewhere.Value.Create(match, match.CreateParameters())
                : MatchMaker.Create(map, match, parameters);
            return storms is { } season ? CreateStormy(setup, host, season) : new(setup, host);
        }
    }

    private static Battle CreateStormy(BattleSetup setup, BattleHost host, MapSeason season)
    {
        var everything = MapWeather.Rain | MapWeather.Snow | MapWeather.Lightning | MapWeather.Blizzard;
        setup.map.environment.wind = new() { isEnabled = true, maxIdleDuration = 6 };
        setup.map.environment.grass = [[new(-700, -400), new(700, -400), new(700, 400), new(-700, 400)]];
        var createModule = host.createModule;
        host.createModule = (slot, battle) => slot == ModuleSlot.UnitsEffects ? new Trouble(battle) : createModule(slot, battle);
        return new(setup with { startParameters = setup.startParameters with { mapSeason = season, mapWeather = everything } }, host);
    }

    /// <summary>Sends everybody to a weak building nearby, as soon as they are enough.</summary>
    private static void Attack(Player player)
    {
        var points = player.battle.gameplay.points;
        var own = points.FindAll(point => point.owner == player);
        var others = points.FindAll(point => point.owner != player && own.Exists(from => from.garrison.HasWayTo(point)));
        if (others.Count == 0) return;
        var target = others.MinBy(point => GetStrength(point) + own.Min(from => Vector2.Distance(from.position, point.position)) / 40)!;
        if (own.Sum(point => point.garrison.value) > 2 * GetStrength(target)) player.MoveUnits(own, target, 1);
    }

    private static float GetStrength(PointInfo point) => (point.garrison.value + 2) * point.defence.GetFullDefenseCoefficient();

    private sealed class ComputersHere : IBattleProfile
    {
        public bool IsLocalUser(long userId) => userId < 0;
    }

    /// <summary>
    /// Fire breaks out in the middle of the land, since lightning sets grass on fire only by chance, and everybody can cast skills
    /// all the time.
    /// </summary>
    private sealed class Trouble(Battle battle) : ModuleBase(battle)
    {
        public override void AdvanceTick(float deltaTime)
        {
            foreach (var player in battle.players.players)
            {
                player.values.skillCooldownCoefficient = 10;
                player.energy.AddEnergy(10);
            }
            if (battle.tick == 300) battle.grassModule.Burn(Vector2.zero, 400);
        }
    }
}
