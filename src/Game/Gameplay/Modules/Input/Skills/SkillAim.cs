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

/// <summary>
/// A skill that the player has taken in hand but not cast yet: where it would be cast, and whom it would hit there. It only asks the match, and
/// changes nothing in it.
/// </summary>
public sealed class SkillAim(PlayerInput person, SkillItem skill)
{
    private readonly Player actor = person.player;
    private readonly List<IModifiable> foundTargets = [], foundCandidates = [];

    /// <summary>Where a cast would happen. A skill for one building happens there, also if the player points at its roof.</summary>
    private Vector2 center;

    public SkillItem skill { get; } = skill;

    /// <summary>Which part of the skill the player pays for and aims.</summary>
    public int index { get; } = int.Max(0, Array.FindIndex(skill.skillData.items, element => element.isSpendsEnergy));

    public SkillDataElement element => skill.skillData.items[index];

    /// <summary>Where the player points on the map; none while that is the interface, or nothing yet.</summary>
    public Vector2? place { get; private set; }

    /// <summary>Whether the skill chooses a single building near the place.</summary>
    public bool isForOne => element.filter is SkillPointsFilter { oneNearest: true };

    /// <summary>How far a cast will have reached when it ends.</summary>
    public float range => element.filter?.GetRange(element.timeout) ?? 0;

    /// <summary>Whom a cast at the place would hit.</summary>
    public IReadOnlyList<IModifiable> targets => foundTargets;

    /// <summary>All whom the skill could hit somewhere.</summary>
    public IReadOnlyList<IModifiable> candidates => foundCandidates;

    /// <summary>Where something that the skill sends out would roll along.</summary>
    public RoadAhead? road { get; private set; }

    /// <summary>Whether the skill can't be cast where it would hit nobody.</summary>
    public bool needsTarget => condition is { activateCondition: not ActivateCondition.AnywayByClick };

    /// <summary>Whether the skill points at a building whose soldiers it could hit, but not before they march.</summary>
    public bool isTooEarly => element.filter is SkillUnitsFilter { ownerFilter: var owners }
        && person.FindPoint(center, actor.battle.parameters.input.clickNearestThreshold) is { } point
        && GetKnownOwner(point) is { info.isNeutral: false } owner && actor.battle.players.CompareMyRelations(owner, actor, owners);

    /// <summary>Whether the skill helps the player's own side, and nobody else. It can't hit anybody.</summary>
    public bool isForOwnSide => element.filter is SkillRangeFilterBase { ownerFilter: PlayersFilter.Me or PlayersFilter.AlliesAndMe };

    /// <summary>The words that ask the player to choose a place, where no kind of target could be named.</summary>
    public static readonly LocalizationKey anyPlace = "Skill|Aim";

    /// <summary>The words that ask the player to choose a target.</summary>
    public LocalizationKey request => element.filter switch
    {
        SkillUnitsFilter when isForOwnSide => "Skill|AimAtOwnUnits",
        SkillUnitsFilter { ownerFilter: not PlayersFilter.All } => "Skill|AimAtUnits",
        SkillPointsFilter when isForOwnSide => "Skill|AimAtOwnBuilding",
        SkillPointsFilter { ownerFilter: PlayersFilter.Enemies } => "Skill|AimAtEnemyBuilding",
        SkillPointsFilter { ownerFilter: not PlayersFilter.All } => "Skill|AimAtBuilding",
        _ => anyPlace,
    };

    /// <summary>Whether the player has to take the skill in hand again after a miss.</summary>
    public bool isLostByMiss => condition is { activateCondition: ActivateCondition.CancelIfMissed };

    /// <summary>The player has tried to cast the skill where it would hit nobody.</summary>
    public bool hasMissed { get; internal set; }

    /// <summary>Whether the right button puts the skill away, instead of casting it like the left one.</summary>
    public bool isLostByRightClick => condition is not { cancelOnRightClick: false };

    /// <summary>Whether a gamepad aims at a building rather than beside it.</summary>
    public bool snapsToPoints => element.filter is SkillPointsFilter { disableSelectorToPointSnapping: false };

    private SkillModificatorConditionMapClick? condition => element.activateCondition as SkillModificatorConditionMapClick;

    /// <summary>Aims at a place. That is done anew in each frame, since soldiers don't stand still.</summary>
    public void PointAt(Vector2? place)
    {
        (this.place, center) = (place, place ?? Vector2.zero);
        foundTargets.Clear();
        foundCandidates.Clear();
        road = null;
        if (element.filter is not { } filter) return;
        var cast = new SkillCast(actor, skill.skillData, center, time: element.timeout, isAimed: true);
        filter.FindPossible(foundCandidates, cast);
        foundCandidates.RemoveAll(IsHidden);
        if (place == null) return;
        if (isForOne && FindBuilding() is { } meant) center = meant.position;
        cast = cast with { position = center };
        if (filter.isRandom) foundTargets.AddRange(foundCandidates);
        else filter.Find(foundTargets, cast);
        foundTargets.RemoveAll(IsHidden);
        FindRoad();
    }

    public void Cast() => actor.ActivateSkillElement(skill.values.slotIndex, index, place == null ? FindHome() : center);

    /// <summary>Finds the road along which a skill sends something. Of all enemies it hits those who are on that road.</summary>
    private void FindRoad()
    {
        if (element.modificators.OfType<UnitsKillTrain>().FirstOrDefault() is not { } train) return;
        road = train.FindRoad(actor, center);
        if (road is { } way) foundTargets.RemoveAll(target => !train.Hits(way, target.position));
    }

    /// <summary>The building that is meant, found in the same way as the target of an order.</summary>
    private PointInfo? FindBuilding() => person.FindPoint(center, actor.battle.parameters.input.targetNearestThreshold, foundCandidates.Contains);

    /// <summary>The place of a skill that needs none. Everybody sees the cast there, so it may not tell where most units are.</summary>
    private Vector2 FindHome() => actor.battle.gameplay.points.FirstOrDefault(point => point.owner == actor)?.position ?? Vector2.zero;

    /// <summary>Whether a target would tell what the player can't know: where somebody hides, or who has taken a building in the dark.</summary>
    private bool IsHidden(IModifiable found) => found switch
    {
        Unit unit => !person.root.perception.IsVisible(unit),
        PointInfo point => element.filter is SkillRangeFilterBase { ownerFilter: var owners }
            && !actor.battle.players.CompareMyRelations(GetKnownOwner(point), actor, owners),
        _ => false,
    };

    /// <summary>Whoever holds the building as far as the player knows.</summary>
    private Player GetKnownOwner(PointInfo point) => person.root.points[point.index].visual.currentVisualOwner;
}
