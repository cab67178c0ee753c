using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// A building of a match: a village, a tower, a forge or a special building. Each module, such as <see cref="garrison"/>, handles one aspect. Every
/// building has all modules, even those for other types of buildings.
/// </summary>
public sealed partial class PointInfo : NetworkObject, IMoraleChangeSource, IModifiable, IBulletTarget
{
    public PointInfo(Battle battle, int index, MapPointsModule.PointInfo record, Player startOwner, bool isOutmap) : base(battle)
    {
        this.index = index;
        this.isOutmap = isOutmap;
        position = record.position;
        isDominationPoint = record.isDominationPoint;
        botPriority = record.botPriority;
        isKingOfTheHillPoint = record.isKingOfTheHillPoint;
        modeType = record.GetModeType(battle.parameters.common.winMode);
        values.allowFlags = AllowType.All;
        baseModule = new(this);
        garrison = new(this);
        defence = new(this);
        fight = new(this);
        fightStatistics = new(this);
        capture = new(this);
        souls = new(this);
        fire = new(this);
        upgrade = new(this);
        upgradeRules = new(this);
        shutdown = new(this);
        goal = new(this);
        houseModule = new(this);
        towerModule = new(this);
        graveyardModule = new(this);
        baseModule.Init(record, startOwner);
        garrison.Init(record);
        startOwner.buildings.AddLastActionBuilding(index);
    }

    /// <summary>The index of the building in the map's list of points.</summary>
    public readonly int index;
    public Vector2 position { get; }
    public readonly BaseModule baseModule;
    public readonly Garrison garrison;
    public readonly BuildingDefence defence;
    public readonly BuildingFight fight;
    internal readonly FightStatistics fightStatistics;
    public readonly BuildingCapture capture;
    internal readonly BuildingSouls souls;
    public readonly BuildingFire fire;
    public readonly BuildingUpgrade upgrade;
    public readonly UpgradeRules upgradeRules;
    public readonly BuildingShutdown shutdown;
    public readonly GoalProgress goal;
    public readonly HouseModule houseModule;
    public readonly TowerModule towerModule;
    public readonly GraveyardModule graveyardModule;
    public readonly bool isDominationPoint;

    /// <summary>Above 0 if the map tells computer players to value the building more.</summary>
    public readonly int botPriority;
    public readonly bool isKingOfTheHillPoint;

    /// <summary>Domination for a beacon, KingOfTheHill for a throne, None for any other building.</summary>
    public readonly Type modeType;

    /// <summary>Whether this is a place outside the map, from which armies come.</summary>
    public readonly bool isOutmap;

    /// <summary>The group of connected caves to which this building belongs, or null.</summary>
    public CaveGroup? cave { get; private set; }

    public ref BattleState.PointState state => ref battle.currentState.points[index];

    public ref Values values => ref state.values;

    /// <summary>The state of the current upgrade.</summary>
    public ref BuildingUpgrade.UpgradeData upgradeData => ref state.upgradeData;

    /// <summary>The current kind and level of the building.</summary>
    public BuildingInfo buildingInfo => battle.buildings[baseModule.values.building]!;

    public BuildingParametersInfo parameters => buildingInfo.parameters!;

    public Type type => baseModule.values.type;

    public int level => parameters.level;

    public Player owner => battle.players.GetByIndex(baseModule.values.owner)!;

    public void AdvanceTick(float deltaTime)
    {
        defence.AdvanceTick(deltaTime);
        upgrade.AdvanceTick(deltaTime);
        fire.AdvanceTick(deltaTime);
        shutdown.AdvanceTick(deltaTime);
        fightStatistics.AdvanceTick(deltaTime);
        fight.AdvanceTick(deltaTime);
        goal.AdvanceTick(deltaTime);
        houseModule.AdvanceTick(deltaTime);
        towerModule.AdvanceTick(deltaTime);
        graveyardModule.AdvanceTick(deltaTime);
        if (battle.multiscreen.IsPointInsideScreen(null, position)) values.inScreenBattleTime += deltaTime;
    }

    public void SetOwner(Player player)
    {
        var oldOwner = owner;
        if (oldOwner == player) return;
        player.buildings.AddLastActionBuilding(index);
        baseModule.values.oldOwner = oldOwner.index;
        baseModule.values.owner = player.index;
        if (cave != null) cave.values.owner = player.index;
        OnOwnerChanged(oldOwner, player);
        oldOwner.buildings.RemoveLastActionBuilding(index);
    }

    /// <summary>Connects the cave to others. They all share the garrison and the owner of the cave that is connected last.</summary>
    internal void SetCave(CaveGroup group)
    {
        group.values.value = garrison.value;
        group.values.owner = owner.index;
        cave = group;
    }

    public MoraleChangeSourceType GetMoraleChangeSourceType() => MoraleChangeSourceType.Point;

    public Vector2 GetMoraleChangeSourcePosition() => position + new Vector2(0, 170);

    void IBulletTarget.OnProjectileAttack(in BulletInfo bullet, Player shooter)
    {
        if (!battle.players.InAlliance(shooter, owner))
            garrison.KillBySkill(shooter, battle.skills.catalog.GetEffect(bullet.effect), MathF.Round(bullet.damage));
    }

    public bool HasAllowFlag(AllowType flags) => (values.allowFlags & flags) != 0;

    public void EnableAllowFlags(AllowType flags) => values.allowFlags |= flags;

    public void DisableAllowFlags(AllowType flags) => values.allowFlags &= ~flags;

    private void OnOwnerChanged(Player oldOwner, Player newOwner)
    {
        // Gives the garrison the weapons of the new owner. If this building is a forge, its own bonus isn't included yet.
        garrison.OnOwnerChanged(oldOwner, newOwner);
        fire.OnOwnerChanged(oldOwner, newOwner);
        goal.OnOwnerChanged(oldOwner, newOwner);
        baseModule.OnOwnerChanged(oldOwner, newOwner);
        houseModule.OnOwnerChanged(oldOwner, newOwner);
        towerModule.OnOwnerChanged(oldOwner, newOwner);
        battle.walls.OnOwnerChanged();
        foreach (var effect in modificators) effect.OnOwnerChanged(this, oldOwner, newOwner);
        oldOwner.army.RecalculateUnitsMaxCount();
        newOwner.army.RecalculateUnitsMaxCount();
    }

    public struct Values
    {
        public AllowType allowFlags;

        /// <summary>For how many seconds the building has been on the current screen in the sense of <see cref="MultiscreenModule"/>.</summary>
        public float inScreenBattleTime;

        /// <summary>Whether effects remain when the building changes its type.</summary>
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

    /// <summary>What players may do with a building and see of it. Tutorials and skills can forbid some of this.</summary>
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

    /// <summary>The types of buildings. Flags, so that a rule can refer to several.</summary>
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
}
