using KX;
using KX.Content;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

/// <summary>A race: its buildings, the look of its units and its sounds.</summary>
public sealed class RaceInfo : DatabaseServerItemInfo<RaceInfo>
{
    public Race raceType;

    /// <summary>The colour of cloth in the menus, such as banners and awnings, for heroes of this race.</summary>
    public Color uiColor;
    public SkinsInfo? skinsInfo;

    /// <summary>Buildings that only some battles need.</summary>
    public BuildingFilter[]? buildingsFilter;
    public BuildingInfo[]? buildings;
    public SoundId audioUnitsGo;
    public SoundId audioUnitDeath;

    /// <summary>A tune on an instrument of this race, played when the player captures a building.</summary>
    public SoundId audioCatchTune;
    public SoundId audioCatchHouse;
    public SoundId audioCatchSmithy;
    public SoundId audioCatchCave;
    public SoundId audioCatchTower;
    public SoundId audioLostHouse;
    public SoundId audioLostSmithy;
    public SoundId audioLostCave;
    public SoundId audioLostTower;
    public SoundId audioShowArrow;
    public SoundId audioAddMoraleStar;
    public SoundId audioLostMoraleStar;
    public SoundId audioAddMoraleStarLast;
    public SoundId audioPercentChoose25;
    public SoundId audioPercentChoose50;
    public SoundId audioPercentChoose75;
    public SoundId audioPercentChoose100;
    public SoundId audioSkillReady;
    public SoundId audioLostPointDomination;
    public SoundId audioCatchPointDomination;
    public SoundId audioLostKingOfTheHill;
    public SoundId audioCatchKingOfTheHill;
    public SoundId audioPointUpgradeBegin;
    public SoundId audioPointUpgradeEnd;
    public SoundId audioPointFireStart;
    public SoundId audioPointAttackStart;

    /// <summary>The unit whose movement the simulation uses for all units of this race. Other skins only look different.</summary>
    public UnitInfo unit => skinsInfo!.header!.data!.unit!;

    /// <summary>All buildings of the race in a battle: first the usual ones, then those that the mode needs or that are on the map.</summary>
    public IEnumerable<BuildingInfo> GetBuildings(ModType winModes, Func<PointType, bool> isOnMap)
        => (buildings ?? []).Concat((buildingsFilter ?? [])
            .Where(filter => (filter.modType & winModes) != 0 || (filter.buildingType != PointType.None && isOnMap(filter.buildingType)))
            .SelectMany(filter => filter.buildings ?? []));

    /// <summary>Identifies races, for example in palettes and in the filters of skills.</summary>
    [Flags]
    public enum Race : byte
    {
        None = 0,
        Race1 = 1,
        Race2 = 2,
        Race3 = 4,
        Race4 = 8,
    }

    public enum Side : byte
    {
        Left,
        Right,
    }

    public enum PlayerColor : sbyte
    {
        Neutral,
        Player1,
        Player2,
        Player3,
        Player4,
        Player5,
        Player6,
        Player7,
        Player8,
    }

    public struct BuildingFilter
    {
        public ModType modType;
        public PointType buildingType;
        public BuildingInfo[]? buildings;
    }
}
