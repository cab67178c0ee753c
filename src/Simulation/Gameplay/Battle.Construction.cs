/*
 * Builds a match from its setup, in an order where each step reads what earlier ones stored. The
 * rules and defaults are written into the match's own parameters before the map and buildings
 * receive them. Flags, spectator and active players follow, and the modules come almost last
 * because their constructors receive this battle. Loading and starting are separate steps, done by
 * Load and then StartAt or Start.
 */
using KX;
using VL2.Database;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay;

public sealed partial class Battle
{
    public Battle(BattleSetup setup, BattleHost? host = null)
    {
        WeakReferenceInfo.Register(this, withStack: false, withExtraInfo: true);
        this.setup = setup;
        this.host = host ?? new();
        mode = setup.mode;
        mapHeader = setup.mapHeader;
        map = setup.map;
        // SetRules and SetDefaults write into this object, so they work on what CopyForBattle
        // returns and not on setup.parameters.
        parameters = setup.parameters.CopyForBattle();
        SetRules(parameters.common, setup.matchingResult);
        SetDefaults(parameters);
        grassConfig = parameters.GetGrass(setup.startParameters.mapSeason);
        map.OnLoad(parameters);
        buildings = new(FindRaces(), parameters.common.winMode, type => map.points.list.Exists(point => point.startType == type));
        values.commonTimeScale = values.gameplayTimeScale = 1;
        values.flags = isMultiplayer
            ? setup.matchingParameters.localBattleFlags
            : mapHeader.GetBattleFlags(setup.matchingParameters.aiComplexity);
        // Null when no spectator is a local user. FindActivePlayers reads it, so it must be set
        // first.
        spectatorConnection = Array.Find(setup.matchingResult.spectators, spectator => this.host.profile.IsLocalUser(spectator.id));
        activePlayers = FindActivePlayers();
        results = new(this.host.profile, isMultiplayer);
        CreateModules();
        // CreateModules decides whether battleRoyal exists, so this can't move above it.
        if (battleRoyal != null) AddFlags(BattleFlags.NoHeroes);
    }

    /// <summary>The person at this machine, when they only watch.</summary>
    public Matching.SpectatorConnectionInfo? spectatorConnection { get; }

    /// <summary>Those who play at this machine.</summary>
    public IReadOnlyList<Matching.PlayerConnectionInfo> activePlayers { get; }

    private void SetRules(BattleParametersInfo.Common common, Matching.Result result)
    {
        common.isMultiplayer = !setup.matchingParameters.emulator;
        common.mode = result.mode;
        common.winMode = result.winMode | mapHeader.specialModType;
        var duration = result.GetBattleDurationSeconds();
        // Without a positive duration the time settings stay as the parameters brought them. With
        // one, customTournamentConfig must be present.
        if (duration <= 0) return;
        common.winMode |= ModType.TimeMod;
        common.timeModTimeout = duration;
        var coefficient = result.customTournamentConfig!.winConditionBuildingCountCoefficient;
        common.timeWinConditionPointsComparisonCoefficient = coefficient;
        if (coefficient > 0) common.timeModWinCondition = BattleParametersInfo.TimeModWinCondition.PointsComparison;
    }

    /// <summary>Special rules change these numbers during the match.</summary>
    private static void SetDefaults(BattleParametersInfo parameters)
    {
        var (units, buildings, morale) = (parameters.units, parameters.buildings, parameters.morale);
        units.speed = units.defaultSpeed;
        buildings.productionSpeedMultiplier = buildings.defaultProductionSpeedMultiplier;
        buildings.productionLimitMultiplier = buildings.defaultProductionLimitMultiplier;
        morale.pointsIncreaseMultiplier = morale.defaultPointsIncreaseMultiplier;
        morale.pointsDecreaseMultiplier = morale.defaultPointsDecreaseMultiplier;
    }

    private IEnumerable<RaceInfo> FindRaces()
    {
        // A seat's own race wins over that of its hero.
        var ofSeats = (mapHeader.players ?? []).Select(seat => seat.race ?? seat.hero?.race);
        var ofHeroes = setup.matchingResult.connectedPlayers.Select(player => player.user.hero)
            .Select(hero => setup.findHero(hero.clientId, hero.level)?.race);
        // OfType drops the nulls left by seats without a race, heroes not found and a missing
        // neutral race. Duplicates remain.
        return ofSeats.Concat(ofHeroes).Append(mapHeader.neutralRace).OfType<RaceInfo>();
    }

    /// <summary>Where nobody is known, such as in a match without any profile, the first person plays here.</summary>
    private Matching.PlayerConnectionInfo[] FindActivePlayers()
    {
        var connected = setup.matchingResult.connectedPlayers;
        var known = Array.FindAll(connected, player => player.user.messageChannelIdx > 0 || host.profile.IsLocalUser(player.user.id));
        if (known.Length > 0 || spectatorConnection != null) return known;
        // False sorts before true and the sort is stable: bot, person, person gives the second
        // entry, bots alone give the first bot, and nobody gives an empty array.
        return [.. connected.OrderBy(player => player.isBot || player.botConfigId != 0).Take(1)];
    }
}
