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

/// <summary>Makes matches on the maps of the game, for tests that play many of them at the same time.</summary>
internal static class MapMatch
{
    private const int HeroesCount = 8;

    private static readonly Lock records = new();

    /// <summary>The records as a machine has them where nobody has signed in.</summary>
    private static readonly Lazy<MatchRecords> recordsElsewhere = new(MatchRecords.Load);

    /// <summary>Loads the records once, whichever test comes first.</summary>
    static MapMatch() => DatabaseManager.LoadIfNeeded();

    public static IEnumerable<string> FindMaps(Func<MapHeader, bool> filter) => DatabaseManager.GetFiltered(filter).Select(map => map.name);

    /// <summary>Makes a match. Only matches run at the same time, not the search for records.</summary>
    public static Battle Create(
        string name, BattleHost host, bool isMultiplayer, MapSeason? storms = null, string? deck = null, bool isElsewhere = false,
        bool areEqual = false, AIComplexity complexity = AIComplexity.Expert)
    {
        var parameters = new Matching.Parameters { emulator = !isMultiplayer, real = isMultiplayer, aiComplexity = complexity };
        lock (records)
        {
            var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == name)!;
            var match = MatchRecords.Seat(map, 1, parameters, isMultiplayer ? new() : null) with { aiComplexity = parameters.aiComplexity };
            foreach (var (i, player) in match.connectedPlayers.Index())
            {
                if (deck != null) player.user.hero = Decks.Choose(deck);
                if (storms != null) player.user.hero.clientId = 1 + (map.mapId + i) % HeroesCount;
                if (!areEqual) Growth.Give(player.user, DatabaseManager.instance.matches, seed: map.mapId + i);
            }
            if (isElsewhere) (match, host.profile) = (Dress(JSON.Deserialize<Matching.Result>(JSON.Serialize(match))!), new ComputersHere());
            var setup = isElsewhere ? recordsElsewhere.Value.Create(match, match.CreateParameters())
                : MatchMaker.Create(map, match, parameters);
            return storms is { } season ? CreateStormy(setup, host, season) : new(setup, host);
        }
    }

    /// <summary>Dresses everybody. What they wear is only seen, and decides nothing.</summary>
    private static Matching.Result Dress(Matching.Result match)
    {
        foreach (var player in match.connectedPlayers)
            player.user.hero = player.user.hero with { skinHeroIndex = 1, skinUnitIndex = 1, skinBuildingIndex = 1 };
        return match;
    }

    private static Battle CreateStormy(BattleSetup setup, BattleHost host, MapSeason season)
    {
        var everything = MapWeather.Rain | MapWeather.Snow | MapWeather.Lightning | MapWeather.Blizzard;
        setup.map.environment.wind = new() { isEnabled = true, maxIdleDuration = 6 };
        Hurry(setup.map.environment.battleRoyal);
        setup.map.environment.grass = [[new(-700, -400), new(700, -400), new(700, 400), new(-700, 400)]];
        var createModule = host.createModule;
        host.createModule = (slot, battle) => slot == ModuleSlot.Performance ? new Trouble(battle) : createModule(slot, battle);
        return new(setup with { startParameters = setup.startParameters with { mapSeason = season, mapWeather = everything } }, host);
    }

    /// <summary>Lets the frames of the land move within the first seconds, which wait for minutes otherwise.</summary>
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

    private sealed class ComputersHere : IBattleProfile
    {
        public bool IsLocalUser(long userId) => userId < 0;
    }

    /// <summary>
    /// Lets fire break out in the middle of the land, since lightning sets grass on fire only by chance, and lets everybody cast skills all the
    /// time.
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
            if (battle.tick == 300) battle.grassModule.fire.Burn(Vector2.zero, 400);
        }
    }
}
