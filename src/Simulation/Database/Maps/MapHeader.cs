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

/// <summary>The data of a map that menus and the setup of a match need.</summary>
public sealed class MapHeader : DatabaseItemInfo<MapHeader>
{
    /// <summary>The maximum number of players on an ordinary map. Maps for a battle royale can have more.</summary>
    public const int MaxPlayersPerScreen = 4;

    private const int FiveMinutes = 5 * 60_000 / Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;

    /// <summary>The size of most maps, and of each screen of a map with several screens.</summary>
    public static readonly Vector2 screenSize = new(2720, 1520);

    /// <summary>The id by which other data refers to the map.</summary>
    public int mapId;
    public bool doNotShowStartArrow;

    /// <summary>
    /// The title of the map with {0} in the place of the difficulty. If this text is missing, the difficulty simply follows the title.
    /// </summary>
    public LocalizationKey titleWithDifficulty;

    /// <summary>Whether the map is a tutorial when it is played at the lowest difficulty.</summary>
    public bool tutorial;

    /// <summary>Whether the map exists only for its lesson. Winning there doesn't count as a victory, and no replay is saved.</summary>
    public bool isOnlyLesson;
    public bool multiplayer;
    public bool ignoreInCustom;
    public bool fogOfWar;

    /// <summary>
    /// How far the battlefield extends beyond the screen on each side. Players can scroll to this area, and buildings and units there take part in
    /// the battle.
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

    /// <summary>The tick at which sudden death begins on this map; 0 for the usual one.</summary>
    public long suddenDeathTick;

    /// <summary>A special goal of the map, beyond the rules of its <see cref="gameMode"/>.</summary>
    public Goal goal;
    public PlayerData[]? players;
    public MovieInfo? movieOnStart;
    public MovieInfo? movieOnEnd;
    public RaceInfo? neutralRace;
    public ShadowsInfo? shadowsInfo;

    /// <summary>Returns the data of the map. For maps from files, each call creates a new object, since a battle changes it.</summary>
    public Func<MapData?>? mapData;
    public MapEnvironmentModule.SeasonConfig seasonConfig;
    public ModType specialModType;

    /// <summary>Whether one of the <see cref="customLoadingImagesResource"/> is shown instead of the map while the battle loads.</summary>
    public bool loadBackground;
    public PictureId[] customLoadingImagesResource = [];

    /// <summary>Whether the minimap shows the part of the map in <see cref="customMinimapRect"/> instead of the area around all buildings.</summary>
    public bool useCustomRectForMinimap;
    public Rect customMinimapRect;

    /// <summary>Added to the position of <see cref="customMinimapRect"/>.</summary>
    public Vector2 customMinimapOffset;
    public bool useCustomMapSize;
    public Vector2 customMapSize;

    private MapData? cache;

    /// <summary>The map's campaign data. It is cached, so that menus needn't create the whole map data each time.</summary>
    private MapCampaignModule? campaign;

    /// <summary>The pack from which the map was read; null for a map that comes with the game.</summary>
    public MapPack? pack { get; set; }

    /// <summary>The error that keeps a player's map from being played until its maker has corrected it; null if there is none.</summary>
    public string? error { get; set; }

    /// <summary>Whether the battlefield is larger than the screen, so that players can scroll.</summary>
    public bool isWide => gameplayRectOffset is not { left: 0, right: 0, top: 0, bottom: 0 };

    public bool isForMany => players is { Length: > MaxPlayersPerScreen };

    /// <summary>How many people can play together on one machine. On maps for many players, each person needs the whole screen.</summary>
    public int maxLocalPlayers => isForMany ? 1 : (players ?? []).Count(seat => !seat.botOnly);

    public Vector2 size => useCustomMapSize ? customMapSize : screenSize;

    /// <summary>The player of the first seat that isn't reserved for computer players.</summary>
    public PlayerInfo? GetFirstLocalNonBotPlayer() => (players ?? []).FirstOrDefault(seat => !seat.botOnly).player;

    /// <summary>Whether sudden death begins so early on this map that players have to plan for it.</summary>
    public bool isMadeForSuddenDeath => suddenDeathTick is > 0 and < FiveMinutes;

    /// <summary>Whether the map can be played outside of tutorials and the campaign.</summary>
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

    /// <summary>The default mode of the map: the first one in <see cref="ModType"/> that the map allows.</summary>
    public ModType defaultMode => ChooseMode(ModType.Any);

    /// <summary>Returns the wanted mode if the map allows it, otherwise the usual one.</summary>
    public ModType FindMode(ModType wanted) => ChooseMode(wanted) is not ModType.None and var possible ? possible : defaultMode;

    /// <summary>Returns the first mode in <see cref="ModType"/> that is wanted and that the map allows; None if there is no such mode.</summary>
    public ModType ChooseMode(ModType wanted)
    {
        var possible = (int)(gameMode & wanted);
        return (ModType)(possible & -possible);
    }

    public bool HasMode(Mode mode) => (modes & mode) != 0;

    public PlayerData GetPlayerByColor(RaceInfo.PlayerColor color)
        => (players ?? []).FirstOrDefault(seat => seat.player?.color == color);

    /// <summary>The map data that <see cref="OnLoad"/> last created; null before that.</summary>
    public MapData? GetCachedData() => cache;

    public void OnLoad() => cache = mapData?.Invoke();

    public AIComplexitySupport campaignAvailableComplexity => GetCampaign().availableComplexity;

    public HeroInfo[]? campaignAllHeroes => GetCampaign().allHeroes;

    public HeroInfo[]? campaignAvailableHeroes => GetCampaign().availableHeroes;

    private MapCampaignModule GetCampaign() => campaign ??= mapData?.Invoke()?.campaign ?? new();

    public enum Goal : byte
    {
        Usual,

        /// <summary>The enemy has only places outside the map, and loses when the last army from there is beaten.</summary>
        HoldOut,

        /// <summary>The battle moves from screen to screen.</summary>
        Journey,

        /// <summary>The player who takes the one marked building wins.</summary>
        TakeOne,

        /// <summary>Each player sees only a moving part of the map, and the last player left wins.</summary>
        Lanterns,
    }
}
