using KX;
using KX.Content;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;
using static VL2.Database.EnergySkills.Conditions.SkillModificatorConditionMapClick;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Where a skill would be cast, and what it would hit there. Aiming doesn't change the state of the match.</summary>
public sealed class SkillAim(PlayerInput playerInput, SkillItem skill)
{
    private readonly Player actor = playerInput.player;
    private readonly List<IModifiable> foundTargets = [], foundCandidates = [];

    /// <summary>
    /// Where the skill would be cast. A skill for a single building is cast at the position of that building, even if the player points at its roof.
    /// A skill for soldiers that would hit nobody is cast at soldiers nearby.
    /// </summary>
    private Vector2 center;

    public SkillItem skill { get; } = skill;

    /// <summary>The index of the part of the skill that costs energy.</summary>
    public int index { get; } = int.Max(0, Array.FindIndex(skill.skillData.items, element => element.isSpendsEnergy));

    public SkillDataElement element => skill.skillData.items[index];

    /// <summary>Where the player points on the map; null while they point at the interface, or don't touch the screen.</summary>
    public Vector2? place { get; private set; }

    /// <summary>The soldier at whom the skill would be cast because the player points at nobody, but close to them; null otherwise.</summary>
    public Unit? nearbySoldier { get; private set; }

    /// <summary>The middle of the area that players see while they aim: where they point, or at the soldiers nearby.</summary>
    public Vector2? shownPlace => nearbySoldier == null ? place : center;

    /// <summary>Whether the skill affects only the nearest building.</summary>
    public bool isForOne => element.filter is SkillPointsFilter { oneNearest: true };

    /// <summary>The final radius of the effect.</summary>
    public float range => element.filter?.GetRange(element.timeout) ?? 0;

    /// <summary>What a cast at the current position could hit, except for targets that the player can't know of.</summary>
    public IReadOnlyList<IModifiable> targets => foundTargets;

    /// <summary>Everything on the map that the skill could hit, except for targets that the player can't know of.</summary>
    public IReadOnlyList<IModifiable> candidates => foundCandidates;

    /// <summary>The road that a train sent by the skill would take, or null.</summary>
    public RollingPath? path { get; private set; }

    /// <summary>Whether the skill can only be cast where it hits something.</summary>
    public bool needsTarget => condition is { activateCondition: not ActivateCondition.AnywayByClick };

    /// <summary>Whether the skill would be refused at the current position, because it would hit nothing.</summary>
    public bool wouldMiss => place != null && needsTarget && targets.Count == 0;

    /// <summary>Whether no soldiers are marching whom the skill could hit, wherever the player aims.</summary>
    public bool hasNoCandidates => needsTarget && element.filter is SkillUnitsFilter && candidates.Count == 0;

    /// <summary>Whether the player aims at a building whose soldiers the skill could hit, but only once they march.</summary>
    public bool isAtGarrison => element.filter is SkillUnitsFilter { ownerFilter: var owners }
        && playerInput.FindPoint(center, actor.battle.parameters.input.clickNearestThreshold) is { } point
        && GetKnownOwner(point) is { info.isNeutral: false } owner && actor.battle.players.CompareMyRelations(owner, actor, owners);

    /// <summary>Whether the skill can hit only units or buildings of the player's own side.</summary>
    public bool isForOwnSide => element.filter is SkillRangeFilterBase { ownerFilter: PlayersFilter.Me or PlayersFilter.AlliesAndMe };

    /// <summary>The text that asks the player to choose a position, for skills without a specific kind of target.</summary>
    public static readonly LocalizationKey anyPlace = "Skill|Aim";

    /// <summary>The text that asks the player to choose a target.</summary>
    public LocalizationKey request => element.filter switch
    {
        SkillUnitsFilter when hasNoCandidates => isForOwnSide ? "Skill|NoSoldiers" : "Skill|NoEnemies",
        SkillUnitsFilter when isForOwnSide => "Skill|AimAtOwnUnits",
        SkillUnitsFilter { ownerFilter: not PlayersFilter.All } => "Skill|AimAtUnits",
        SkillPointsFilter when isForOwnSide => "Skill|AimAtOwnBuilding",
        SkillPointsFilter { ownerFilter: PlayersFilter.Enemies } => "Skill|AimAtEnemyBuilding",
        SkillPointsFilter { ownerFilter: not PlayersFilter.All } => "Skill|AimAtBuilding",
        _ => anyPlace,
    };

    /// <summary>Whether a miss deselects the card.</summary>
    public bool deselectsOnMiss => condition is { activateCondition: ActivateCondition.CancelIfMissed };

    /// <summary>Whether the player has tried to cast the skill where it would hit nothing.</summary>
    public bool hasMissed { get; internal set; }

    /// <summary>Whether the right button deselects the card, instead of casting it like the left one.</summary>
    public bool deselectsOnRightClick => condition is not { cancelOnRightClick: false };

    /// <summary>Whether the cursor of a gamepad snaps to a building when the stick is released.</summary>
    public bool snapsToPoints => element.filter is SkillPointsFilter { disableSelectorToPointSnapping: false };

    private SkillModificatorConditionMapClick? condition => element.activateCondition as SkillModificatorConditionMapClick;

    /// <summary>Aims at a position, and updates the targets. Has to be called in each frame while the player aims, since units move.</summary>
    public void PointAt(Vector2? position)
    {
        (this.place, center) = (position, position ?? Vector2.zero);
        foundTargets.Clear();
        foundCandidates.Clear();
        (path, nearbySoldier) = (null, null);
        if (element.filter is not { } filter) return;
        var cast = new SkillCast(actor, skill.skillData, center, time: element.timeout, isAimed: true);
        filter.FindPossible(foundCandidates, cast);
        foundCandidates.RemoveAll(IsHidden);
        if (position == null) return;
        if (isForOne && FindBuilding() is { } meant) center = meant.position;
        FindTargets(filter, cast with { position = center });
        if (wouldMiss && filter is SkillUnitsFilter && NearbySoldiers.Find(this, center) is { } soldier)
        {
            (nearbySoldier, center) = (soldier, NearbySoldiers.FindPlaceAhead(this, soldier));
            FindTargets(filter, cast with { position = center });
        }
        FindRoad();
    }

    public void Cast() => actor.ActivateSkillElement(skill.values.slotIndex, index, place == null ? FindHome() : center);

    private void FindTargets(SkillFilterBase filter, in SkillCast cast)
    {
        if (filter.isRandom) foundTargets.AddRange(foundCandidates);
        else filter.Find(foundTargets, cast);
        foundTargets.RemoveAll(IsHidden);
    }

    /// <summary>If the skill sends a train along a road, finds this road and removes the targets that the train wouldn't hit.</summary>
    private void FindRoad()
    {
        if (element.modificators.OfType<UnitsKillTrain>().FirstOrDefault() is not { } train) return;
        path = train.FindPath(actor, center);
        if (path is { } way) foundTargets.RemoveAll(target => !train.Hits(way, target.position));
    }

    /// <summary>The building at which the player aims, out of those that the skill could hit; null if there is none.</summary>
    private PointInfo? FindBuilding()
        => playerInput.FindPoint(center, actor.battle.parameters.input.targetNearestThreshold, foundCandidates.Contains);

    /// <summary>
    /// The position for a skill that needs no aiming: that of one of the player's buildings. Opponents may see this position, so it must not reveal
    /// where most of the player's units are.
    /// </summary>
    private Vector2 FindHome() => actor.battle.gameplay.points.FirstOrDefault(point => point.owner == actor)?.position ?? Vector2.zero;

    /// <summary>
    /// Whether a target would reveal something that the player can't know: a hidden unit, or who has captured a building in the fog.
    /// </summary>
    private bool IsHidden(IModifiable found) => found switch
    {
        Unit unit => !playerInput.root.perception.IsVisible(unit),
        PointInfo point => element.filter is SkillRangeFilterBase { ownerFilter: var owners }
            && !actor.battle.players.CompareMyRelations(GetKnownOwner(point), actor, owners),
        _ => false,
    };

    /// <summary>The owner of the building as far as the player knows.</summary>
    private Player GetKnownOwner(PointInfo point) => playerInput.root.points[point.index].visual.currentVisualOwner;
}
