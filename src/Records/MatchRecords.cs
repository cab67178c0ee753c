using KX.Content;
using KX.Engine;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Finds the records that matches need, and creates battle setups from them. Thread-safe.</summary>
/// <param name="usual">The battle parameters of all matches; null for the first in the records.</param>
/// <param name="packs">Maps that players have made; null if they can't be played.</param>
public sealed class MatchRecords(RecordIndex records, BattleParametersInfo? usual = null, IPackedMaps? packs = null)
{
    private readonly LaneCache lanes = new();
    private GearCatalog? knownGear;

    public IPackedMaps? packs { get; } = packs;

    /// <summary>Loads those of the game's records that affect matches.</summary>
    public static MatchRecords Load() => LoadFor(null);

    /// <param name="server">A server's changes to the game; null for none.</param>
    /// <param name="checkPack">Checks each map from a player.</param>
    /// <inheritdoc cref="Load()"/>
    public static MatchRecords LoadFor(ServerContent? server, Action<MapPack>? checkPack = null)
    {
        NumberOverridesFile.Load();
        var loader = new RecordLoader(ContentFolder.Of("data"), RecordClasses.ofMatches, server: server);
        foreach (var error in loader.Errors) Log.Error(error.ToString());
        return new(new RecordIndex(loader.Origins.Keys.OfType<DatabaseItemBase>(), isForEverybody: true),
            packs: new PackedMapCache(new(loader, RecordValidators.ofMatches), checkPack));
    }

    public IEnumerable<T> Get<T>(Func<T, bool>? predicate = null) where T : class => records.Get(predicate);

    public MapHeader? FindMap(int mapId) => Find<MapHeader>(map => map.mapId == mapId);

    /// <param name="pack">The hash that identifies one version of a player's map; null for maps of the game.</param>
    public MapHeader? FindMap(int mapId, string? pack) => pack == null ? FindMap(mapId) : packs?.Find(pack);

    /// <summary>A level beyond the last counts as the last.</summary>
    public HeroInfo? FindHero(int clientId, int level = 1)
    {
        var hero = Find<HeroInfo>(hero => hero.clientId == int.Max(clientId, 1));
        return hero?.levels is { Length: > 0 } levels ? levels[int.Clamp(level - 1, 0, levels.Length - 1)] ?? hero : hero;
    }

    public HeroEquipSkillHeader? FindCard(int clientId) => Find<HeroEquipSkillHeader>(card => card.clientId == clientId);

    /// <summary>A skill of a hero's own tree.</summary>
    public HeroPassiveInfo? FindHeroPassive(int clientId) => Find<HeroPassiveInfo>(skill => skill.clientId == clientId);

    public GearCatalog gear => knownGear ??= new(Get<HeroInventoryItemInfo>(item => item is not ArtifactInfo { rules: [] }),
        Get<HeroInventoryCustomRulesInfo>(), FindForged);

    /// <summary>Returns the record of a skill; null if it has none.</summary>
    public PassiveSkillInfo? FindPassiveSkill(PassiveSkill skill) => Find<PassiveSkillInfo>(info => info.skill == skill);

    /// <summary>Assigns the seats of a match on one machine, with the default rules of the map.</summary>
    /// <param name="seed">The random seed of the match; any number but 0.</param>
    /// <param name="person">The player. If null, all seats have computer players.</param>
    /// <param name="seat">The player's seat; random if null.</param>
    public static Matching.Result AssignSeats(MapHeader map, long seed, Matching.Parameters parameters,
        Matching.UserInfo? person = null, int? seat = null)
        => new()
        {
            mapId = map.mapId,
            pack = map.pack?.mark,
            roomId = seed,
            mode = map.HasMode(Mode.FFA) ? Mode.FFA : Mode.COOP,
            winMode = map.defaultMode,
            connectedPlayers = Matching.FillByDefault(parameters, map.players ?? [], person, seed, seat),
        };

    /// <param name="result">The players and the rules of the match.</param>
    public BattleSetup Create(MapHeader map, Matching.Result result, Matching.Parameters parameters) => new()
    {
        mapHeader = map,
        map = Load(map),
        parameters = usual ?? Get<BattleParametersInfo>().First(),
        morale = Find<MoraleInfo>(),
        neutralPlayer = Find<PlayerInfo>(player => player.isNeutral)
            ?? throw new InvalidOperationException("There is no neutral player among the records"),
        walls = [.. Get<DestructionObjectBuildingInfo>()],
        emotions = [.. Get<EmotionInfo>().OrderBy(emotion => emotion.clientId)],
        findHero = FindHero,
        findSkill = FindCard,
        findRules = clientId => Find<CustomRulesInfo>(rules => rules.clientId == clientId),
        findNeighbour = userId => Find<BotFriendInfo>(neighbour => neighbour.userId == userId),
        findHeroPassive = FindHeroPassive,
        findPassiveSkill = FindPassiveSkill,
        gear = gear,
        createLanes = lanes.Get,
        heroesParameters = Find<HeroesGameplayParameters>() ?? new() { defaultItem = { factor = 1 } },
        aiComplexities = [.. Get<AIComplexityInfo>()],
        matchingParameters = parameters,
        matchingResult = result,
    };

    /// <exception cref="InvalidDataException">There is no such map.</exception>
    public BattleSetup Create(Matching.Result result, Matching.Parameters parameters)
        => Create(FindMap(result.mapId, result.pack) ?? throw new InvalidDataException($"There is no map {result.mapId}"), result, parameters);

    /// <summary>Creates the setup of a recorded match.</summary>
    public BattleSetup Create(ReplayData script) => Create(script.matchingResult, script.matchingParameters) with
    {
        startParameters = script.startParameters,
        isCampaign = script.isCampaign,
    };

    /// <summary>Loads the data of a map. Each match needs its own copy, because it changes the data.</summary>
    public static MapData Load(MapHeader map) => map.mapData?.Invoke() ?? throw new InvalidOperationException($"{map.name} has no \"mapData\" yet");

    private ArtifactInfo? FindForged(ForgedArtifact forged)
    {
        var settings = Find<ArtifactGeneratorSettings>();
        return forged.slotType == ArtifactSlotType.Amulet
            ? settings?.GenerateArtifactInfo(forged, null, Find<HeroTalentSkillHeader>(talent => talent.clientId == forged.card))
            : settings?.GenerateArtifactInfo(forged, FindCard(forged.card));
    }

    private T? Find<T>(Func<T, bool>? predicate = null) where T : class => records.Get(predicate).FirstOrDefault();
}
