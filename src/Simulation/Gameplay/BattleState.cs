using System.Reflection;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Triggers;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay;

/// <summary>
/// Everything in a match that changes from tick to tick. Players, buildings and units keep their values only here, so copying an earlier state over
/// this one takes the match back in time.
/// </summary>
public sealed class BattleState
{
    private static readonly FieldInfo[] tableFields = [.. typeof(BattleState)
        .GetFields(BindingFlags.Instance | BindingFlags.Public).OrderBy(field => field.MetadataToken)];

    public readonly StateRecord<Battle.Values> match = new();
    public readonly StateRecord<RandomModule.Values> random = new();
    public readonly StateRecord<Modules.Mods.Module.Values> gameMod = new();
    public readonly StateRecord<MultiscreenModule.Values> multiscreen = new();
    public readonly StateArray<Player.Values> players = new();

    /// <summary>
    /// For each player and building, a number that is higher the more recently the player took the building or was attacked there. It is 0 if the
    /// building belongs to somebody else.
    /// </summary>
    public readonly StateArray<int> lastActions = new();
    public readonly StateRecord<Modules.Environment.Module.Values> environment = new();

    /// <summary>The state of the conditions under which the giant shows emotions.</summary>
    public readonly StateArray<EmotionCondition.Memory> gorvakEmotions = new();
    public readonly StateArray<GrassModule.Item> grass = new();

    /// <summary>The indexes of the tufts of grass that are burning.</summary>
    public readonly StatePool<int> burningGrass = new();

    /// <summary>How much of the snow in each cell is trodden down or melted, from 0 to 1.</summary>
    public readonly StateArray<float> snow = new();
    public readonly StateArray<PointState> points = new();
    public readonly StateArray<CaveGroup.Values> caves = new();
    public readonly StateArray<DestructibleObjectInfo.Values> walls = new();
    public readonly StateRecord<ObjectLists> lists = new();
    public readonly StatePool<UnitGroup.Values> groups = new();
    public readonly StatePool<Unit.Values> units = new();
    public readonly StatePool<UnitSoul> souls = new();

    /// <summary>The marks that skills have left on units.</summary>
    public readonly StatePool<UnitMark> unitMarks = new();
    public readonly StatePool<BulletInfo> bullets = new();
    public readonly StatePool<UnitAnimationTask> animationTasks = new();

    public readonly StatePool<SkillItem.Values> skills = new();

    /// <summary>The active parts of skills, and their effects.</summary>
    public readonly StatePool<SkillElement.Values> skillElements = new();
    public readonly StatePool<ModificatorBase.Values> effects = new();

    /// <summary>Links between effects and the players or buildings that they apply to.</summary>
    public readonly StatePool<EffectTarget> effectLinks = new();

    /// <summary>Units that effects keep track of.</summary>
    public readonly StatePool<UnitId> effectUnits = new();

    // Objects that skills have placed on the map.
    public readonly StatePool<SplineWalker> splineWalkers = new();
    public readonly StatePool<LineWalker> lineWalkers = new();
    public readonly StatePool<StandingObject> standingObjects = new();

    /// <summary>The skills that the map casts by itself, and those of their parts that are currently moving across the map.</summary>
    public readonly StateArray<AutoSkill.Values> autoSkills = new();
    public readonly StatePool<WanderingSkill> wanderingSkills = new();

    public readonly StatePool<WormTrace> wormSlime = new();

    /// <summary>All casts of skills so far.</summary>
    public readonly StatePool<SkillHistory.UsedSkill> usedSkills = new();

    /// <summary>The state of the map's tutorial, and the progress of its chapters.</summary>
    public readonly StateRecord<Modules.Tutorials.TutorialsModule.Values> lesson = new();
    public readonly StateArray<Modules.Tutorials.ChapterRunner.State> chapters = new();

    /// <summary>For each step of the tutorial, how many of the events that it waits for have happened.</summary>
    public readonly StateArray<int> lessonEventsCounts = new();

    /// <summary>For each trigger name in the tutorial, 1 plus the tick in which it was last triggered; 0 if it hasn't been triggered yet.</summary>
    public readonly StateArray<int> lessonTriggers = new();

    // The progress of the map's script.
    public readonly StateRecord<TriggerItem.Values> triggers = new();
    public readonly StateArray<TriggerItem.GroupState> triggerGroups = new();
    public readonly StateArray<TriggerItem.ElementState> triggerElements = new();
    public readonly StateArray<TriggerItem.ConditionState> triggerConditions = new();
    public readonly StateArray<TriggerTimer> triggerTimers = new();
    public readonly StateArray<int> triggerValues = new();

    /// <summary>The bombs that the map's flying creature has dropped and that haven't landed yet.</summary>
    public readonly StatePool<DroppedBombs.Bomb> fallingBombs = new();

    private readonly IStateTable[] tables;

    public BattleState() => tables = [.. tableFields.Select(field => (IStateTable)field.GetValue(this)!)];

    public void CopyFrom(BattleState source)
    {
        for (var i = 0; i < tables.Length; i++) tables[i].CopyFrom(source.tables[i]);
    }

    /// <summary>A hash of every value in the state.</summary>
    public ulong GetFullHash()
    {
        var hash = 0ul;
        foreach (var table in tables) hash = table.AddTo(hash);
        return hash;
    }

    /// <summary>Describes the first difference between two states; null if they are equal.</summary>
    public string? FindDifference(BattleState other)
    {
        for (var i = 0; i < tables.Length; i++)
            if (tables[i].FindDifference(other.tables[i]) is { } difference) return tableFields[i].Name + difference;
        return null;
    }

    /// <summary>The short hash by which the match server compares the states of the clients. <see cref="GetFullHash"/> covers more.</summary>
    public int GetStateHash() => HashPlayers() ^ (CountAimedBullets() & 255) << 8 ^ CountLeavingUnits() << 16 ^ SumPoints() << 24;

    private int HashPlayers()
    {
        var hash = 0;
        for (var i = 0; i < players.count; i++) hash = hash * 31 + players[i].army.currentUnitsCount ^ players[i].army.currentUnitsMaxCount;
        return hash;
    }

    private int CountAimedBullets()
    {
        var count = 0;
        foreach (var bullet in bullets.In(lists.value.bullets))
            if (bullets[bullet].unitId != UnitId.Invalid) count++;
        return count;
    }

    /// <summary>Counts the units that have already left, in groups that are still being sent out.</summary>
    private int CountLeavingUnits()
    {
        var count = 0;
        foreach (var group in groups.In(lists.value.groups))
            if ((groups[group].groupFlags & UnitGroup.GroupFlags.Closed) == 0) count += groups[group].count;
        return count;
    }

    /// <summary>The number of units in all buildings, plus the number of effects on buildings.</summary>
    private int SumPoints()
    {
        var sum = 0;
        for (var i = 0; i < points.count; i++) sum += ToWhole(points[i].garrisonValues.value);
        foreach (var link in effectLinks.In(lists.value.effectLinks))
            if (!effectLinks[link].isPlayer) sum++;
        return sum;
    }

    private static int ToWhole(float value) => float.IsPositiveInfinity(value) ? int.MinValue : (int)MathF.Floor(value);

    /// <summary>The existing objects in the order of their creation, and the last ids given. Units are in the lists of their groups.</summary>
    public struct ObjectLists
    {
        public StateList groups;
        public int lastGroupUniqueId;
        public int lastUnitUniqueId;
        public StateList souls;
        public StateList bullets;
        public StateList animationTasks;
        public StateList skills;
        public StateList effectLinks;
        public StateList usedSkills;
        public StateList splineWalkers;
        public StateList lineWalkers;
        public StateList standingObjects;
        public StateList wanderingSkills;
        public StateList burningGrass;
        public StateList fallingBombs;
        public int lastEffectId;
        public int lastSkillObjectId;
    }

    /// <summary>The state of one building, with the values of all its parts.</summary>
    public struct PointState
    {
        public PointInfo.Values values;
        public BaseModule.Values baseValues;
        public Garrison.Values garrisonValues;
        public BuildingDefence.Values defenceValues;
        public BuildingFight.Values fightValues;
        public FightStatistics.Attackers attackers;
        public BuildingCapture.Values captureValues;
        public BuildingSouls.Values soulsValues;
        public BuildingFire.Values fireValues;
        public BuildingUpgrade.UpgradeData upgradeData;
        public BuildingShutdown.Values standstillValues;
        public GoalProgress.Values goalValues;
        public HouseModule.Values houseValues;
        public TowerModule.Values towerValues;
        public GraveyardModule.Values graveyardValues;
    }

    public struct EffectTarget
    {
        /// <summary>An index of a player or of a building.</summary>
        public int target;
        public bool isPlayer;

        /// <summary>The slot of the effect.</summary>
        public int effect;

        /// <summary>Whether the effect has already been applied to this building. Not used for players.</summary>
        public bool isApplied;

        /// <summary>A value that the effect stores for the target, for example to revert a change.</summary>
        public float value;

        /// <summary>Seconds until the effect leaves this target, if it expires separately on each target.</summary>
        public float timer;
    }
}
