using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Casts a skill automatically for the player, free of charge.</summary>
public sealed class UseSkill : CustomRule
{
    public SkillData? skill;

    /// <summary>If <see cref="skill"/> is null, the skill of this card is cast at level 1.</summary>
    public HeroEquipSkillHeader? card;
    public UseType useType;

    // The next three fields are only for the use types Random and All, which cast the skill in every tick in which the rule applies.

    /// <summary>The maximum number of buildings at which the skill is cast in one tick; 0 for no limit.</summary>
    public int maxPoints;

    /// <summary>Whether the skill is cast at buildings instead of at <see cref="mapPosition"/>.</summary>
    public bool useToPoint;
    public Vector2 mapPosition;

    // The buildings at which the skill is cast.
    public PointInfo.Type pointType;

    /// <summary>The owner of the building, relative to the player. Only the use types Random and All check this.</summary>
    public PlayersModule.PlayersFilter pointOwner;

    /// <summary>The lowest and the highest level.</summary>
    public Vector2Int pointLevel = new(1, 5);

    /// <summary>
    /// The minimum and maximum number of units inside; -1 for no limit. The use types OnCatch, OnPointLost and OnUpgrade ignore this.
    /// </summary>
    public Vector2Int pointValue = new(-1, -1);

    public UnitsLostCounter unitsLostInPointCounter;

    public bool isInEveryTick => useType is UseType.Random or UseType.All;

    public override SkillData? ownSkill => skill ?? card?.GetLevelInfo(1)?.skillDescription?.skillResource;

    public override void AdvanceTick(Player player, float deltaTime)
    {
        if (!isInEveryTick) return;
        var places = FindPlaces(player);
        if (useType == UseType.Random) player.battle.random.Shuffle(places);
        for (var i = 0; i < places.Count && (maxPoints < 1 || i < maxPoints); i++) Cast(player, places[i]);
    }

    public override BuildingInfo OnUpgrade(BuildingInfo building, Player newOwner, PointInfo point)
    {
        if (useType == UseType.OnUpgrade && building.parameters!.type == point.type && IsOfKind(point)) Cast(newOwner, point.position);
        return building;
    }

    public override void OnCatch(Player newOwner, PointInfo point)
    {
        if (useType == UseType.OnCatch && IsOfKind(point)) Cast(newOwner, point.position);
    }

    public override void OnPointLost(Player oldOwner, PointInfo point)
    {
        if (useType == UseType.OnPointLost && IsOfKind(point)) Cast(oldOwner, point.position);
    }

    public override void OnUnitsLostInPoint(PointInfo point, float count)
    {
        if (useType == UseType.OnUnitLostInPoint && unitsLostInPointCounter.IsFull(point, count) && IsOfKind(point) && HasRightCount(point))
            Cast(point.owner, point.position);
    }

    private List<Vector2> FindPlaces(Player player)
    {
        if (!useToPoint) return [mapPosition];
        var places = new List<Vector2>();
        foreach (var point in player.battle.gameplay.points)
            if (IsOfKind(point) && HasRightCount(point) && player.battle.players.CompareMyRelations(point.owner, player, pointOwner))
                places.Add(point.position);
        return places;
    }

    private bool IsOfKind(PointInfo point) => (pointType & point.type) != 0 && point.level >= pointLevel.x && point.level <= pointLevel.y;

    private bool HasRightCount(PointInfo point)
        => (pointValue.x < 0 || point.garrison.value >= pointValue.x) && (pointValue.y < 0 || point.garrison.value <= pointValue.y);

    private void Cast(Player player, Vector2 place) => player.battle.skills.StartSkillForPlayer(player, place, ownSkill!, checkCooldown: false);

    public enum UseType
    {
        Random,
        All,
        OnCatch,
        OnPointLost,
        OnUpgrade,
        OnUnitLostInPoint,
    }

    /// <summary>The skill is cast at a building each time that <see cref="everyUnit"/> of its defenders have fallen.</summary>
    public struct UnitsLostCounter
    {
        public int everyUnit;

        /// <summary>The count starts again at 0 after this many seconds in which no defender falls.</summary>
        public float time;

        internal readonly bool IsFull(PointInfo point, float count)
        {
            ref var counter = ref point.fight.values.lostDefendersCounter;
            counter.timer = float.Max(counter.timer, time);
            return everyUnit < 1 || (int)(counter.count / everyUnit) > (int)((counter.count - count) / everyUnit);
        }
    }
}
