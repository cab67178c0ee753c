using KX;
using KX.Content;
using VL2.Database.Map;
using VL2.Database.Shadows;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Mods;
using VL2.Packs;

namespace VL2.Database;

/// <summary>All that menus and the making of a match need to know of a map.</summary>
public sealed partial class MapHeader : DatabaseItemInfo<MapHeader>
{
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

    /// <summary>While a battle loads one of these is seen instead of its land: the first glimpse shall be a picture of its story.</summary>
    public bool loadBackground;
    public PictureId[] customLoadingImagesResource = [];

    /// <summary>The part of a large land that its small map shows, where that isn't simply all buildings with some room around them.</summary>
    public bool useCustomRectForMinimap;
    public Rect customMinimapRect;

    /// <summary>Shifts that part.</summary>
    public Vector2 customMinimapOffset;
    public bool useCustomMapSize;
    public Vector2 customMapSize;

    /// <summary>That from which the map was read, if it is none of the game.</summary>
    public MapPack? pack { get; set; }

    /// <summary>Why nobody can play on a player's map yet, if so. Its maker has to mend that first.</summary>
    public string? fault { get; set; }

    public enum Goal : byte
    {
        Usual,

        /// <summary>The enemy has only places outside the map, and is beaten with the last army from there.</summary>
        HoldOut,

        /// <summary>From screen to screen, and only on the last one everything has to be taken.</summary>
        Journey,

        /// <summary>Whoever takes the one marked building wins.</summary>
        TakeOne,

        /// <summary>Everybody has a frame of their own, and the last who is left in it wins.</summary>
        Lanterns,
    }
}
