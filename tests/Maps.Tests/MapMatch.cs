using KX;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Maps.Tests;

/// <summary>Creates matches on the game's maps, for tests that run many of them in parallel.</summary>
internal static class MapMatch
{
    private const int HeroesCount = 8;

    private static readonly Lock records = new();

    /// <summary>The records of a computer on which no player has signed in.</summary>
    private static readonly Lazy<MatchRecords> recordsElsewhere = new(MatchRecords.Load);

    /// <summary>Loads the records once, whichever test runs first.</summary>
    static MapMatch() => DatabaseManager.LoadIfNeeded();

    public static IEnumerable<string> FindMaps(Func<MapHeader, bool> filter) => DatabaseManager.GetFiltered(filter).Select(map => map.name);

    /// <summary>Creates a match. Matches can run in parallel, but only one test at a time may search the records.</summary>
    public static Battle Create(
        string name, BattleServices host, bool isMultiplayer, MapSeason? storms = null, string? deck = null, bool isElsewhere = false,
        bool areEqual = false, AIComplexity complexity = AIComplexity.Expert)
    {
        var parameters = new Matching.Parameters { emulator = !isMultiplayer, real = isMultiplayer, aiComplexity = complexity };
        lock (records)
        {
            var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == name)!;
            var match = MatchRecords.AssignSeats(map, 1, parameters, isMultiplayer ? new() : null) with { aiComplexity = parameters.aiComplexity };
            foreach (var (i, player) in match.connectedPlayers.Index())
            {
                if (deck != null) player.user.hero = TestDecks.Choose(deck);
                if (storms != null) player.user.hero.clientId = 1 + (map.mapId + i) % HeroesCount;
                if (!areEqual) RandomProgress.Give(player.user, DatabaseManager.instance.matches, seed: map.mapId + i);
            }
            if (isElsewhere) (match, host.localPlayers) = (Dress(JSON.Deserialize<Matching.Result>(JSON.Serialize(match))!), new LocalBotsProfile());
            var setup = isElsewhere ? recordsElsewhere.Value.Create(match, match.CreateParameters()) : MatchFactory.Create(map, match, parameters);
            return storms is { } season ? CreateStormy(setup, host, season) : new(setup, host);
        }
    }

    /// <summary>Gives all players skins, which are only visible and have no effect on the match.</summary>
    private static Matching.Result Dress(Matching.Result match)
    {
        foreach (var player in match.connectedPlayers)
            player.user.hero = player.user.hero with { skinHeroIndex = 1, skinUnitIndex = 1, skinBuildingIndex = 1 };
        return match;
    }

    private static Battle CreateStormy(BattleSetup setup, BattleServices host, MapSeason season)
    {
        var everything = MapWeather.Rain | MapWeather.Snow | MapWeather.Lightning | MapWeather.Blizzard;
        setup.map.environment.wind = new() { isEnabled = true, maxIdleDuration = 6 };
        Hurry(setup.map.environment.battleRoyal);
        setup.map.environment.grass = [[new(-700, -400), new(700, -400), new(700, 400), new(-700, 400)]];
        var createModule = host.createModule;
        host.createModule = (slot, battle) => slot == ModuleSlot.Performance ? new FireAndSkills(battle) : createModule(slot, battle);
        return new(setup with { startParameters = setup.startParameters with { mapSeason = season, mapWeather = everything } }, host);
    }

    /// <summary>Makes the frames of the map move within the first seconds instead of after some minutes.</summary>
    private static void Hurry(MapEnvironmentModule.BattleRoyal royal)
    {
        (royal.startPositions, royal.points) = (Hurry(royal.startPositions), Hurry(royal.points));

        static MapEnvironmentModule.BattleRoyal.Element[]? Hurry(MapEnvironmentModule.BattleRoyal.Element[]? frames)
            => frames == null ? null : Array.ConvertAll(frames, frame => new MapEnvironmentModule.BattleRoyal.Element
            {
                rect = frame.rect, nextIndex = frame.nextIndex, durationInTicks = frame.durationInTicks / 15,
                durationToNext = frame.durationToNext / 15,
            });
    }

    private sealed class LocalBotsProfile : ILocalPlayers
    {
        public bool IsLocalUser(long userId) => userId < 0;
    }

    /// <summary>
    /// Starts a fire in the middle of the map, since lightning sets grass on fire only by chance, and lets all players cast skills all the time.
    /// </summary>
    private sealed class FireAndSkills(Battle battle) : ModuleBase(battle)
    {
        public override void AdvanceTick(float deltaTime)
        {
            foreach (var player in battle.players.players)
            {
                player.values.skillCooldownCoefficient = 10;
                player.energy.AddEnergy(10);
            }
            if (battle.tick == 300) battle.grassModule.fire.Burn(Vector2.zero, 400);
        }
    }
}
