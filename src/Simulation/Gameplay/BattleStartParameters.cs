using VL2.Database;
using VL2.Database.Map;

namespace VL2.Gameplay;

/// <summary>The look of a match and the special rules its players agreed on.</summary>
public struct BattleStartParameters
{
    public bool suddenDeathDisabled;
    public bool heroEqualsLevel;
    public bool ignoreHeroPassiveTree;
    public bool ignoreCardsUpgrade;
    public bool manualMorale;

    /// <summary>The numbers of further rules that hold for everybody in this match.</summary>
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
