using KX;
using VL2.Database;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// One building of a match: a village, a tower, a forge or a special one. Its parts are there whatever it is at the moment, and
/// each knows when it has something to do.
/// </summary>
public sealed partial class PointInfo : NetworkObject, Player.IMoraleChangeSource
{
    /// <summary>Its place in the map's list of points.</summary>
    public readonly int index;
    public readonly BaseModule baseModule;
    public readonly HouseModule houseModule;
    public readonly TowerModule towerModule;
    public readonly GraveyardModule graveyardModule;
    public readonly bool isDominationPoint;
    public readonly bool isKingOfTheHillPoint;

    /// <summary>Outside the map: armies come from here that belong to nobody's building.</summary>
    public readonly bool isOutmap;

    public CaveGroup? cave { get; internal set; }

    public ref BattleState.PointState state => ref battle.currentState.points[index];

    public ref Values values => ref state.values;

    public Vector2 position => baseModule.values.position;

    /// <summary>What stands here. Always something, once the match is loaded.</summary>
    public BuildingInfo buildingInfo => battle.buildings[baseModule.values.building]!;

    public BuildingParametersInfo parameters => buildingInfo.parameters!;

    public Type type => baseModule.values.type;

    public Player owner => battle.players.GetByIndex(baseModule.values.owner)!;

    public struct Values
    {
        public AllowType allowFlags;

        /// <summary>Seconds of the match in which the point lay on the screen of the map.</summary>
        public float inScreenBattleTime;
    }

    /// <summary>What may be done with a building.</summary>
    [Flags]
    public enum AllowType
    {
        None = 0,
        MoveUnitsIn = 1,
        MoveUnitsOut = 2,
        ShowUpgradeMenu = 4,
        Convert = 8,
        Upgrade = 16,
        UseSkills = 32,
        ShowFlames = 64,
        ShowValue = 128,
        All = 255,
    }

    /// <summary>The kinds of buildings. Flags, so that a rule can name several.</summary>
    [Flags]
    public enum Type
    {
        All = -1,
        None = 0,
        House = 1,
        Tower = 2,
        Smithy = 4,
        Special1 = 8,
        Domination = 16,
        KingOfTheHill = 32,
        Cave = 64,
        Graveyard = 128,
        Special2 = 256,
        Special3 = 512,
        Special4 = 1024,
        Special5 = 2048,
        Special6 = 4096,
        Special7 = 8192,
        Special8 = 16384,
        Special9 = 32768,
        Special10 = 65536,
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
