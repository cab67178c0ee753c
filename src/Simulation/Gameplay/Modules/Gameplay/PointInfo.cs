using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// One building of a match: a village, a tower, a forge or a special one. Its parts are there whatever it is at the moment, and
/// each knows when it has something to do.
/// </summary>
public sealed partial class PointInfo : NetworkObject, IMoraleChangeSource, IModifiable
{
    public PointInfo(Battle battle, int index, MapPointsModule.PointInfo record, Player startOwner, bool isOutmap) : base(battle)
    {
        this.index = index;
        this.isOutmap = isOutmap;
        position = record.position;
        isDominationPoint = record.isDominationPoint;
        isKingOfTheHillPoint = record.isKingOfTheHillPoint;
        modeType = record.GetModeType(battle.parameters.common.winMode);
        values.allowFlags = AllowType.All;
        baseModule = new(this);
        houseModule = new(this);
        towerModule = new(this);
        graveyardModule = new(this);
        baseModule.Init(record, startOwner);
        startOwner.buildings.AddLastActionBuilding(index);
    }

    /// <summary>Its place in the map's list of points.</summary>
    public readonly int index;
    public Vector2 position { get; }
    public readonly BaseModule baseModule;
    public readonly HouseModule houseModule;
    public readonly TowerModule towerModule;
    public readonly GraveyardModule graveyardModule;
    public readonly bool isDominationPoint;
    public readonly bool isKingOfTheHillPoint;

    /// <summary>The building that always stands here, since the match is about it; mostly none.</summary>
    public readonly Type modeType;

    /// <summary>Outside the map: armies come from here that belong to nobody's building.</summary>
    public readonly bool isOutmap;

    /// <summary>The caves to which this one is joined, if it is one.</summary>
    public CaveGroup? cave { get; private set; }

    public ref BattleState.PointState state => ref battle.currentState.points[index];

    public ref Values values => ref state.values;

    /// <summary>What stands here. Always something, once the match is loaded.</summary>
    public BuildingInfo buildingInfo => battle.buildings[baseModule.values.building]!;

    public BuildingParametersInfo parameters => buildingInfo.parameters!;

    public Type type => baseModule.values.type;

    public int level => parameters.level;

    public Player owner => battle.players.GetByIndex(baseModule.values.owner)!;

    /// <summary>The units inside.</summary>
    public float GetValue() => baseModule.value;

    public void AdvanceTick(float deltaTime)
    {
        baseModule.AdvanceTick(deltaTime);
        houseModule.AdvanceTick(deltaTime);
        towerModule.AdvanceTick(deltaTime);
        graveyardModule.AdvanceTick(deltaTime);
        if (battle.multiscreen.IsPointInsideScreen(null, position)) values.inScreenBattleTime += deltaTime;
    }

    public MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Point;

    public Vector2 GetMoraleChangeSourcePosition() => position + new Vector2(0, 170);

    public struct Values
    {
        public AllowType allowFlags;

        /// <summary>Seconds of the match in which the point lay on the screen of the map.</summary>
        public float inScreenBattleTime;

        /// <summary>Effects stay although the building becomes another.</summary>
        public bool ignoreSkillDeactivation;
    }

    /// <summary>One part of a building.</summary>
    public abstract class Module(PointInfo point)
    {
        public readonly PointInfo point = point;

        protected Battle battle => point.battle;

        public virtual void OnOwnerChanged(Player oldOwner, Player newOwner) { }

        public virtual void AdvanceTick(float deltaTime) { }
    }
}
