using KX;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;

namespace VL2.Database;

public sealed partial class MapHeader
{
    /// <summary>The size of most maps, and of the part of a larger one that is played on at a time.</summary>
    public static readonly Vector2 screenSize = new(2720, 1520);

    /// <summary>Only where each has a frame of their own there is room for more, and they play nothing but battle royal there.</summary>
    public const int MostOnOneScreen = 4;

    private const int FiveMinutes = 5 * 60_000 / Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS;

    private MapData? cache;

    /// <summary>The battlefield is larger than the screen: players look around.</summary>
    public bool isWide => gameplayRectOffset is not { left: 0, right: 0, top: 0, bottom: 0 };

    public bool isForMany => players is { Length: > MostOnOneScreen };

    /// <summary>How many people can play it together at one machine: only one where each needs the whole screen.</summary>
    public int placesAtMachine => isForMany ? 1 : (players ?? []).Count(seat => !seat.botOnly);

    public Vector2 size => useCustomMapSize ? customMapSize : screenSize;

    /// <summary>The first seat that a person can take.</summary>
    public PlayerInfo? GetFirstLocalNonBotPlayer() => (players ?? []).FirstOrDefault(seat => !seat.botOnly).player;

    /// <summary>Sudden death begins there so early that one has to count on it.</summary>
    public bool isMadeForSuddenDeath => suddenDeathTick is > 0 and < FiveMinutes;

    /// <summary>Who chooses a map, or meets others on one, finds it. The others belong to a lesson or a campaign.</summary>
    public bool isForFreePlay => !tutorial && !ignoreInCustom;

    /// <summary>So long a side has to hold the hill, in seconds.</summary>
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

    /// <summary>How it is played unless somebody chooses otherwise: like most maps, or else by the rules it was made for.</summary>
    public ModType usualMode => ChooseMode(ModType.Any);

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
}
