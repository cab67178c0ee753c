using KX;
using KX.Content;
using VL2.Database.Map;
using VL2.Database.Shadows;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using VL2.Packs;

namespace VL2.Database;

/// <summary>All that menus and the making of a match need to know of a map.</summary>
public sealed class MapHeader : DatabaseItemInfo<MapHeader>
{
    /// <summary>
    /// The most players on a map without frames. Only where each has a frame of their own there is room for more, and they play nothing but battle
    /// royal there.
    /// </summary>
    public const int MostOnOneScreen = 4;

    private const int FiveMinutes = 5 * 60_000 / Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;

    /// <summary>The size of most maps, and of the part of a larger one that is played on at a time.</summary>
    public static readonly Vector2 screenSize = new(2720, 1520);

    /// <summary>The number by which others name the map.</summary>
    public int mapId;
    public bool doNotShowStartArrow;

    /// <summary>How the map is called where its difficulty is told, too: that stands for {0}. Without one both simply stand side by side.</summary>
    public LocalizationKey titleWithDifficulty;

    /// <summary>At the lowest difficulty the map teaches: there heroes have one card, and its lesson says what to do.</summary>
    public bool tutorial;

    /// <summary>The map is there for nothing but its lesson: the battle ends with it, brings nothing, and is kept nowhere.</summary>
    public bool isOnlyLesson;
    public bool multiplayer;
    public bool ignoreInCustom;
    public bool fogOfWar;

    /// <summary>
    /// How much farther than the screen the battlefield reaches to each side. Players look around there, and all that lies there counts.
    /// </summary>
    public RectOffset gameplayRectOffset;
    public float kingOfTheHillFFAScore = 300;
    public float kingOfTheHillCoopScore = 600;
    public Mode modes = Mode.FFA;
    public ModType gameMode = ModType.Conquest;
    public Algorithm aiAlgorithm = Algorithm.Quorne;
    public BattleFlags easyBattleFlags;
    public BattleFlags normalBattleFlags;
    public BattleFlags hardBattleFlags;
    public BattleFlags expertBattleFlags;
    public CustomRulesInfo? booster;
    public bool boosterActivatedByDefault;
    public int campaignCustomHeroId;
    public bool suddenDeathDisabled;

    /// <summary>When sudden death begins on this map; 0 when as usual.</summary>
    public long suddenDeathTick;

    /// <summary>What has to be done where conquest isn't all there is to it.</summary>
    public Goal goal;
    public PlayerData[]? players;
    public MovieInfo? movieOnStart;
    public MovieInfo? movieOnEnd;
    public RaceInfo? neutralRace;
    public ShadowsInfo? shadowsInfo;

    /// <summary>Builds the map itself, each time a new one, since a battle changes what it plays on.</summary>
    public Func<MapData?>? mapData;
    public MapEnvironmentModule.SeasonConfig seasonConfig;
    public ModType specialModType;

    /// <summary>
    /// Whether players see one of the pictures below instead of the land while the battle loads: the first glimpse shall be one of its story.
    /// </summary>
    public bool loadBackground;
    public PictureId[] customLoadingImagesResource = [];

    /// <summary>The part of a large land that its small map shows, where that isn't simply all buildings with some room around them.</summary>
    public bool useCustomRectForMinimap;
    public Rect customMinimapRect;

    /// <summary>How far the part on the small map is shifted.</summary>
    public Vector2 customMinimapOffset;
    public bool useCustomMapSize;
    public Vector2 customMapSize;

    private MapData? cache;

    /// <summary>Kept for menus, which ask for it while no battle is played there. The map that is built to read it isn't kept.</summary>
    private MapCampaignModule? campaign;

    /// <summary>The pack from which the map was read; none for a map of the game.</summary>
    public MapPack? pack { get; set; }

    /// <summary>Why nobody can play on a player's map yet, if so. Its maker has to mend that first.</summary>
    public string? fault { get; set; }

    /// <summary>Whether the battlefield is larger than the screen, so that players look around.</summary>
    public bool isWide => gameplayRectOffset is not { left: 0, right: 0, top: 0, bottom: 0 };

    public bool isForMany => players is { Length: > MostOnOneScreen };

    /// <summary>How many people can play it together at one machine: only one where each needs the whole screen.</summary>
    public int placesAtMachine => isForMany ? 1 : (players ?? []).Count(seat => !seat.botOnly);

    public Vector2 size => useCustomMapSize ? customMapSize : screenSize;

    /// <summary>The first seat that a person can take.</summary>
    public PlayerInfo? GetFirstLocalNonBotPlayer() => (players ?? []).FirstOrDefault(seat => !seat.botOnly).player;

    /// <summary>Whether sudden death begins there so early that one has to count on it.</summary>
    public bool isMadeForSuddenDeath => suddenDeathTick is > 0 and < FiveMinutes;

    /// <summary>Whether people can choose the map, or meet others there. All other maps belong to a lesson or a campaign.</summary>
    public bool isForFreePlay => !tutorial && !ignoreInCustom;

    /// <summary>How long a side has to hold the hill, in seconds.</summary>
    public float GetKingOfTheHillScore(Mode mode) => mode == Mode.FFA ? kingOfTheHillFFAScore : kingOfTheHillCoopScore;

    public BattleFlags GetBattleFlags(AIComplexity complexity) => complexity switch
    {
        AIComplexity.Easy => easyBattleFlags,
        AIComplexity.Normal => normalBattleFlags,
        AIComplexity.Hard => hardBattleFlags,
        AIComplexity.Expert => expertBattleFlags,
        _ => BattleFlags.None,
    };

    public bool HasModType(ModType modType) => (gameMode & modType) != 0;

    /// <summary>The rules by which the map is played unless somebody chooses otherwise: those of most maps, or else those it was made for.</summary>
    public ModType usualMode => ChooseMode(ModType.Any);

    /// <summary>The wanted way to win if the map allows it, or else the usual one.</summary>
    public ModType FindMode(ModType wanted) => ChooseMode(wanted) is not ModType.None and var possible ? possible : usualMode;

    /// <summary>The most usual one of those that are wanted.</summary>
    public ModType ChooseMode(ModType wanted)
    {
        var possible = (int)(gameMode & wanted);
        return (ModType)(possible & -possible);
    }

    public bool HasMode(Mode mode) => (modes & mode) != 0;

    public PlayerData GetPlayerByColor(RaceInfo.PlayerColor color)
        => (players ?? []).FirstOrDefault(seat => seat.player?.color == color);

    /// <summary>The map, while it is loaded for a battle.</summary>
    public MapData? GetCachedData() => cache;

    public void OnLoad() => cache = mapData?.Invoke();

    public AIComplexitySupport campaignAvailableComplexity => GetCampaign().availableComplexity;

    public HeroInfo[]? campaignAllHeroes => GetCampaign().allHeroes;

    public HeroInfo[]? campaignAvailableHeroes => GetCampaign().availableHeroes;

    private MapCampaignModule GetCampaign() => campaign ??= mapData?.Invoke()?.campaign ?? new();

    public enum Goal : byte
    {
        Usual,

        /// <summary>The enemy has only places outside the map, and is beaten with the last army from there.</summary>
        HoldOut,

        /// <summary>The battle moves from screen to screen, and only on the last one everything has to be taken.</summary>
        Journey,

        /// <summary>Whoever takes the one marked building wins.</summary>
        TakeOne,

        /// <summary>Everybody has a frame of their own, and the last who is left in it wins.</summary>
        Lanterns,
    }
}
