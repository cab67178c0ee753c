using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Modules.Routes;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

/// <summary>Everything needed to create a match. Two matches with the same setup and the same commands are identical, bit for bit.</summary>
public sealed record BattleSetup
{
    private readonly BattleStartParameters? ownStartParameters;

    public required MapHeader mapHeader { get; init; }

    /// <summary>A copy for this match only, since the match changes it.</summary>
    public required MapData map { get; init; }

    /// <summary>The balance values. The match works on a copy of them.</summary>
    public required BattleParametersInfo parameters { get; init; }
    public required Matching.Result matchingResult { get; init; }
    public Matching.Parameters matchingParameters { get; init; } = new() { emulator = true };

    /// <summary>The look and the special rules chosen for this match. By default, the look is that of the map.</summary>
    public BattleStartParameters startParameters
    {
        get => matchingResult.specialParameters ?? ownStartParameters ?? new(mapHeader);
        init => ownStartParameters = value;
    }

    public Battle.Mode mode { get; init; }

    /// <summary>Whether this is a battle of a campaign, including its skirmishes.</summary>
    public bool isCampaign { get; init; }

    /// <summary>Whether the match is a tutorial. Some maps have one, but only on the lowest difficulty.</summary>
    public bool isLesson => mapHeader.tutorial && matchingParameters.aiComplexity == AIComplexity.Easy
        && Array.Exists(matchingResult.connectedPlayers, player => !player.isBot);

    public required PlayerInfo neutralPlayer { get; init; }
    public MoraleInfo? morale { get; init; }
    public HeroesGameplayParameters heroesParameters { get; init; } = new() { defaultItem = { factor = 1 } };

    /// <summary>Settings that computer players can have.</summary>
    public IReadOnlyList<AIComplexityInfo> aiComplexities { get; init; } = [];

    /// <summary>The kinds of walls that maps can have.</summary>
    public IReadOnlyList<DestructionObjectBuildingInfo> walls { get; init; } = [];

    /// <summary>The emotions that players can show. Commands refer to an emotion by its index in this array.</summary>
    public EmotionInfo[] emotions { get; init; } = [];

    /// <summary>Finds a hero by client id and level.</summary>
    public Func<int, int, HeroInfo?> findHero { get; init; } = (_, _) => null;

    /// <summary>Finds a skill card by client id.</summary>
    public Func<int, HeroEquipSkillHeader?> findSkill { get; init; } = _ => null;

    /// <summary>Finds special rules by client id.</summary>
    public Func<int, CustomRulesInfo?> findRules { get; init; } = _ => null;

    /// <summary>The special rules chosen for this match. They apply to all players.</summary>
    public IEnumerable<CustomRulesInfo> FindSpecialRules() => (startParameters.specialRules ?? []).Select(findRules).OfType<CustomRulesInfo>();

    /// <summary>Finds a well-known computer player (a neighbour) by user id.</summary>
    public Func<long, BotFriendInfo?> findNeighbour { get; init; } = _ => null;

    /// <summary>The special rules that human players get in this match from the neighbours they play with.</summary>
    public IEnumerable<CustomRulesInfo> FindRulesByNeighbours() => FindRulesByNeighbours(matchingResult, findNeighbour);

    /// <summary>The special rules that human players will get in a match from the neighbours they play with.</summary>
    public static IEnumerable<CustomRulesInfo> FindRulesByNeighbours(Matching.Result match, Func<long, BotFriendInfo?> findNeighbour)
        => match.connectedPlayers.Where(player => player.isBot).SelectMany(player => findNeighbour(player.user.id)?.playerCustomRules ?? []);

    /// <summary>Finds a skill of a hero's own tree by client id.</summary>
    public Func<int, HeroPassiveInfo?> findHeroPassive { get; init; } = _ => null;
    public GearCatalog gear { get; init; } = GearCatalog.none;
    public Func<PassiveSkill, PassiveSkillInfo?> findPassiveSkill { get; init; } = _ => null;

    /// <summary>Creates the lanes of a route. They never change, so matches on the same map can share them.</summary>
    public Func<MapRoutesModule.SplineRouteInfo, int, LaneSettings, TowerCoverageScan, Spline> createLanes { get; init; }
        = (route, count, settings, towers) => new(route, count, settings, towers);

    /// <summary>The seed of the match's random numbers.</summary>
    public long seed => matchingResult.roomId != 0 ? matchingResult.roomId : 1;

    /// <summary>The lowest rank among the heroes of this match.</summary>
    public int minHeroRank => GetLowest(hero => hero.rank);

    /// <summary>The lowest level among the heroes of this match.</summary>
    public int minHeroLevel => GetLowest(hero => hero.level);

    /// <summary>Creates the match's own copy of the balance values.</summary>
    internal BattleParametersInfo CreateParameters()
    {
        var own = parameters.CopyForBattle();
        SetRules(own.common);
        var (units, buildings, morale) = (own.units, own.buildings, own.morale);
        units.speed = units.defaultSpeed;
        buildings.productionSpeedMultiplier = buildings.defaultProductionSpeedMultiplier;
        buildings.productionLimitMultiplier = buildings.defaultProductionLimitMultiplier;
        morale.pointsIncreaseMultiplier = morale.defaultPointsIncreaseMultiplier;
        morale.pointsDecreaseMultiplier = morale.defaultPointsDecreaseMultiplier;
        return own;
    }

    /// <summary>The hero at a seat. The map can prescribe a hero, whatever the player has chosen.</summary>
    /// <returns>Null if there is no such hero.</returns>
    public HeroInfo? FindHero(PlayerData seat, Matching.HeroChoice choice) => findHero(seat.hero?.clientId ?? choice.clientId, choice.level);

    /// <summary>The races of all players and of the neutral buildings.</summary>
    internal IEnumerable<RaceInfo> FindRaces()
    {
        var ofSeats = (mapHeader.players ?? []).Select(seat => seat.race ?? seat.hero?.race);
        var ofHeroes = matchingResult.connectedPlayers.Select(player => player.user.hero)
            .Select(hero => findHero(hero.clientId, hero.level)?.race);
        return ofSeats.Concat(ofHeroes).Append(mapHeader.neutralRace).OfType<RaceInfo>();
    }

    private void SetRules(BattleParametersInfo.Common common)
    {
        common.isMultiplayer = !matchingParameters.emulator;
        common.mode = matchingResult.mode;
        common.winMode = matchingResult.winMode | mapHeader.specialModType;
        var duration = matchingResult.GetBattleDurationSeconds();
        if (duration <= 0) return;
        common.winMode |= ModType.TimeMod;
        common.timeModTimeout = duration;
        var coefficient = matchingResult.customTournamentConfig!.winConditionBuildingCountCoefficient;
        common.timeWinConditionPointsComparisonCoefficient = coefficient;
        if (coefficient > 0) common.timeModWinCondition = BattleParametersInfo.TimeModWinCondition.PointsComparison;
    }

    private int GetLowest(Func<Matching.HeroChoice, int> choose)
        => matchingResult.connectedPlayers.Select(player => choose(player.user.hero)).DefaultIfEmpty(int.MaxValue).Min();
}

/// <summary>The look of a match, and the special rules chosen for it.</summary>
public struct BattleStartParameters
{
    public bool suddenDeathDisabled;
    public bool heroEqualsLevel;
    public bool ignoreHeroPassiveTree;
    public bool ignoreCardsUpgrade;
    public bool manualMorale;

    /// <summary>The ids of special rules that apply to all players in this match.</summary>
    public int[]? specialRules;
    public MapLight mapLight;
    public MapSeason mapSeason;
    public MapWeather mapWeather;

    public BattleStartParameters(MapHeader map)
    {
        mapLight = map.seasonConfig.mapLight;
        mapSeason = map.seasonConfig.mapSeason;
        mapWeather = map.seasonConfig.mapWeather;
    }
}
