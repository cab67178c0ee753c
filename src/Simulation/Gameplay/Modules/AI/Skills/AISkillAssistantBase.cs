using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>
/// Decides when and where a computer player casts one skill. It looks at the match between the ticks and casts by a command, as
/// people do; what it remembers is no part of the match.
/// </summary>
public abstract class AISkillAssistantBase(AIBase ai, SkillItem skill)
{
    /// <summary>The seconds from one look for a chance to the next. Nobody thinks of a skill all the time.</summary>
    private const float LookPause = 0.4f;

    protected readonly AIBase ai = ai;
    public readonly SkillItem skill = skill;
    private protected readonly AISkillReach reach = new(ai.player, skill);
    private readonly SkillDataElement? element = FindElement(skill);
    private readonly float awaitDuration = GetAwaitDuration(ai, skill);
    private readonly List<IModifiable> targets = [];

    /// <summary>Seconds until the player looks for chances to cast. They only pass while the skill is ready.</summary>
    private float skillTimer = GetAwaitDuration(ai, skill);
    private float lookTimer;

    /// <summary>Whether the player would cast the skill now if there was a chance.</summary>
    public bool isLooking => skillTimer == 0 && skill.CanBeActivated(checkCooldown: true);

    /// <summary>Whether the skill is stolen, and so won't be there for long.</summary>
    public bool isStolen => skill.values.isOverrideSkill;

    public Player player => ai.player;

    protected Battle battle => ai.battle;

    /// <summary>
    /// How many units a cast has to concern. Otherwise the energy had better be kept for another one. Better players are more careful with it.
    /// </summary>
    protected float leastUnits => skill.GetSkillEnergy() * (player.aiComplexityInfo?.unitsPerEnergy ?? 0);

    /// <summary>Called in each tick, or once for several.</summary>
    public virtual void Update() { }

    /// <summary>Casts the skill if this is a good moment. Called after <see cref="Update"/> of all skills.</summary>
    /// <param name="reserve">How much energy has to be left after the cast.</param>
    public void UpdateTick(float deltaTime, float reserve)
    {
        if (!skill.CanBeActivated(checkCooldown: true) || player.energy.skillEnergy < skill.GetSkillEnergy() + reserve)
        {
            ResetTest();
            return;
        }
        skillTimer = float.Max(0, skillTimer - deltaTime);
        lookTimer -= deltaTime;
        if (skillTimer > 0 || lookTimer > 0) return;
        lookTimer = LookPause;
        ai.mapState.Update(); // what was true at the last decision may be over by now
        if (TryToUseSkill()) skillTimer = awaitDuration;
    }

    /// <summary>Casts the skill if that is a good idea at this moment.</summary>
    protected abstract bool TryToUseSkill();

    /// <summary>Forgets what it has watched so far.</summary>
    protected virtual void ResetTest() { }

    /// <returns>False where the player can't cast anything.</returns>
    protected bool UseSkill(Vector2 position)
    {
        if (!battle.multiscreen.IsPointInsideScreen(player, position)) return false;
        var isCast = false;
        for (var element = 0; element < skill.skillData.items.Length; element++)
        {
            if (!skill.skillData.items[element].isSpendsEnergy) continue;
            player.ActivateSkillElement(skill.values.slotIndex, element, position);
            isCast = true;
        }
        return isCast;
    }

    /// <summary>What the skill does; none for a skill that does something else.</summary>
    internal static T? FindEffect<T>(SkillItem skill) where T : SkillModificatorInfoBase
        => skill.skillData.items.SelectMany(element => element.modificators).OfType<T>().FirstOrDefault();

    public bool IsFriend(Player other) => battle.players.InAlliance(other, player);

    /// <summary>Whether somebody is an enemy. The neutral player is none.</summary>
    public bool IsEnemy(Player other) => !IsFriend(other) && !other.info.isNeutral;

    protected bool Sees(UnitGroup group) => battle.multiscreen.IsPointInsideScreen(player, group) && group.IsSeenBy(player);

    /// <summary>The building that is worth most, or none when no building is worth enough.</summary>
    /// <param name="measure">What it is worth; none when it is out of the question.</param>
    protected PointInfo? FindBest(Func<AI6MapState.PointState, float?> measure, float least = float.NegativeInfinity)
    {
        PointInfo? best = null;
        var bestValue = float.NegativeInfinity;
        for (var i = 0; i < ai.mapState.count; i++)
        {
            var state = ai.mapState[i];
            if (ai.orders.ignored.Contains(state.point.index) || !battle.multiscreen.IsPointInsideScreen(player, state.point)
                || measure(state) is not { } value || value <= bestValue || value < least) continue;
            (best, bestValue) = (state.point, value);
        }
        return best;
    }

    /// <summary>The building that is worth most among those on which the skill can be cast.</summary>
    protected PointInfo? FindBestTarget(Func<AI6MapState.PointState, float?> measure, float least = float.NegativeInfinity)
    {
        if (element?.filter is not SkillPointsFilterBase buildings) return FindBest(measure, least);
        buildings.FindPossible(targets, new(player, skill.skillData, default, isAimed: true));
        return FindBest(state => targets.Contains(state.point) ? measure(state) : null, least);
    }

    /// <summary>The part of the skill that players pay for.</summary>
    internal static SkillDataElement? FindElement(SkillItem skill) => Array.Find(skill.skillData.items, element => element.isSpendsEnergy);

    private static float GetAwaitDuration(AIBase ai, SkillItem skill)
        => skill.values.isOverrideSkill ? 0 : ai.GetSkillSlotAwaitDuration(skill.values.slotIndex);
}
