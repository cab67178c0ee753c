using KX;
using VL2.Database.EnergySkills;
using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.States;
using static VL2.Database.Map.AutoSkills.SkillSpline;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>Skills that the map casts by itself, and that wander along its paths.</summary>
public sealed class MapAutoSkills(Module environment)
{
    /// <summary>The map casts no more skills while this many are moving, since hundreds could slow down the match.</summary>
    private const int MaxWandering = 60;

    private readonly List<AutoSkill> all = [];

    /// <summary>The elements of the skill that is being cast. The list is reused for each cast.</summary>
    private readonly List<SkillElement> cast = [];

    public IReadOnlyList<AutoSkill> skills => all;

    private Battle battle => environment.battle;

    private StatePool<WanderingSkill> wanderers => battle.currentState.wanderingSkills;

    private ref StateList wanderersList => ref battle.currentState.lists.value.wanderingSkills;

    public ref AutoSkill.Values GetValues(AutoSkill skill) => ref battle.currentState.autoSkills[skill.index];

    public bool IsWandering(SkillType type)
    {
        foreach (var slot in wanderers.In(wanderersList))
            if (all[wanderers[slot].skill].type == type) return true;
        return false;
    }

    /// <summary>Seconds until the skill next reaches this distance on its first path; infinite if its final cast has already passed.</summary>
    public float GetTimeUntil(AutoSkill skill, float distance)
    {
        var (velocity, values) = (skill.info.velocity, GetValues(skill));
        var time = values.isDone ? float.PositiveInfinity : values.timer + distance / velocity;
        foreach (var slot in wanderers.In(wanderersList))
            if (wanderers[slot] is { leg: 0, cameFrom: 0 } wanderer && wanderer.skill == skill.index && wanderer.distance < distance)
                time = float.Min(time, (distance - wanderer.distance) / velocity);
        return time;
    }

    /// <summary>Adds the positions and ranges that skills will have after this many seconds.</summary>
    internal void PredictPlaces(float time, List<(Vector2 place, float range)> places)
    {
        foreach (var slot in wanderers.In(wanderersList))
        {
            var skill = all[wanderers[slot].skill];
            if (skill.PredictPlace(wanderers[slot], time) is { } place) places.Add((place, skill.range));
        }
        foreach (var skill in all)
        {
            ref var values = ref GetValues(skill);
            if (!IsAtWork(skill) || values.isDone || values.timer > time) continue;
            if (skill.PredictPlace(default, time - values.timer) is { } place) places.Add((place, skill.range));
        }
    }

    /// <summary>Creates the skills of the map, and starts those that are enabled.</summary>
    internal void InitSkills()
    {
        var map = battle.map.environment.autoSkills;
        foreach (var way in map.skillSplines)
            if (way.skillType != SkillType.None && way.points.Count > 0) all.Add(new(all.Count, way, Load(way.skillType)));
        foreach (var journey in map.multiSplineSkills)
            if (journey.skillType != SkillType.None && journey.order.Count > 0) all.Add(new(all.Count, journey, map, Load(journey.skillType)));
        foreach (var step in battle.map.tutorial.FindSteps<ApplySkillEnvironment>()) Load(step.skillType);
        battle.currentState.autoSkills.Allocate(all.Count);
        foreach (var skill in all) Start(skill, skill.isEnabled);
    }

    /// <summary>Ends all moving skills, and stops casting new ones.</summary>
    public void RemoveSkills()
    {
        foreach (var slot in wanderers.In(wanderersList))
        {
            FindElement(wanderers[slot])?.Deactivate();
            wanderers.Remove(ref wanderersList, slot);
        }
        foreach (var skill in all) GetValues(skill).isActive = false;
    }

    /// <summary>Restarts all skills of a kind, including those that are disabled at the start of the match.</summary>
    public void Activate(SkillType type)
    {
        foreach (var skill in all)
            if (skill.type == type) Start(skill, isActive: true);
    }

    internal void AdvanceTick(float deltaTime)
    {
        foreach (var skill in all)
        {
            if (IsAtWork(skill)) CountDown(skill, deltaTime);
            battle.host.watchdog.OnStep();
        }
        foreach (var slot in wanderers.In(wanderersList))
            if (IsAtWork(all[wanderers[slot].skill]) && !Advance(ref wanderers[slot], deltaTime)) wanderers.Remove(ref wanderersList, slot);
    }

    private void Start(AutoSkill skill, bool isActive) => GetValues(skill) = new() { isActive = isActive, timer = skill.firstPause };

    /// <summary>Whether the skill can currently be cast and move. On a map of several screens, it waits until its path is on the screen.</summary>
    private bool IsAtWork(AutoSkill skill)
    {
        if (!GetValues(skill).isActive || skill.skill == null) return false;
        if (!battle.mapHeader.useCustomMapSize) return true;
        foreach (var point in skill.info.points)
            if (!battle.multiscreen.IsPointInsideScreen(null, point)) return false;
        return true;
    }

    private void CountDown(AutoSkill skill, float deltaTime)
    {
        ref var values = ref GetValues(skill);
        if (values.isDone) return;
        values.timer -= deltaTime;
        if (values.timer > 0) return;
        values.isDone = skill.period == 0;
        values.timer += skill.period;
        Cast(skill);
    }

    private void Cast(AutoSkill skill)
    {
        if (CountWandering() >= MaxWandering) return;
        var leg = skill.ChooseFirstLeg(battle.random);
        battle.skills.StartSkillForPlayer(battle.players.neutral, skill.legs[leg].way.GetPosition(0), skill.skill!, cast);
        foreach (var element in cast)
            wanderers[wanderers.Add(ref wanderersList)] = new()
            {
                skill = skill.index, element = element.slot, elementId = element.values.uniqueId, leg = leg,
            };
        cast.Clear();
    }

    private int CountWandering()
    {
        var count = 0;
        foreach (var _ in wanderers.In(wanderersList)) count++;
        return count;
    }

    /// <returns>False if the skill has expired or has reached the end of its path.</returns>
    private bool Advance(ref WanderingSkill wanderer, float deltaTime)
    {
        if (FindElement(wanderer) is not { } element) return false;
        var skill = all[wanderer.skill];
        var goesOn = skill.Advance(ref wanderer, deltaTime, battle.random);
        element.MoveTo(skill.GetPosition(wanderer));
        if (!goesOn) element.Deactivate();
        return goesOn;
    }

    private SkillElement? FindElement(in WanderingSkill wanderer) => battle.skills.FindRunning(wanderer.element, wanderer.elementId);

    /// <summary>The skill of this kind as defined by the map, otherwise the default one.</summary>
    internal SkillData? FindSkill(SkillType type)
        => Find(battle.map.environment.skillPairs ?? [], type) ?? Find(battle.parameters.mapSkills, type);

    /// <summary>Finds the skill of this kind and registers it with the match, which must happen before the start.</summary>
    private SkillData? Load(SkillType type)
    {
        var skill = FindSkill(type);
        if (skill != null) battle.skills.catalog.Add(skill);
        return skill;
    }

    private static SkillData? Find(MapEnvironmentModule.SkillPair[] pairs, SkillType type)
        => Array.Find(pairs, pair => pair.skillType == type).skillDataResource;
}
