using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Decides when and where a computer player casts a skill. It changes the match only by commands, like a human player.</summary>
public abstract class AISkillAssistantBase(AIBase ai, SkillItem skill)
{
    /// <summary>The seconds between two checks for a good moment, since no human player pays constant attention to a skill.</summary>
    private const float LookPause = 0.4f;

    protected readonly AIBase ai = ai;
    public readonly SkillItem skill = skill;
    private protected readonly AISkillHitCount hitCount = new(ai.player, skill);
    private readonly SkillDataElement? element = FindElement(skill);
    private readonly float awaitDuration = GetAwaitDuration(ai, skill);
    private readonly List<IModifiable> targets = [];

    /// <summary>Seconds until the player starts looking for a good moment. The countdown stops while the skill can't be cast.</summary>
    private float skillTimer = GetAwaitDuration(ai, skill);
    private float lookTimer;

    /// <summary>Whether the player is currently looking for a good moment to cast the skill.</summary>
    public bool isLooking => skillTimer == 0 && skill.CanBeActivated(checkCooldown: true);

    /// <summary>Whether the skill is stolen, and thus available only for a short time.</summary>
    public bool isStolen => skill.values.isOverrideSkill;

    public Player player => ai.player;

    protected Battle battle => ai.battle;

    /// <summary>The minimum number of units that a cast must affect to be worth its energy. Better players demand more.</summary>
    protected float minUnits => skill.GetSkillEnergy() * (player.aiComplexityInfo?.unitsPerEnergy ?? 0);

    /// <summary>Called once per tick, or once for several ticks.</summary>
    public virtual void Update() { }

    /// <summary>Casts the skill if it is ready and this is a good moment.</summary>
    /// <param name="reserve">The energy that must remain after the cast.</param>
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
        ai.mapState.Update(); // the state of the last decision may be outdated
        if (TryToUseSkill()) skillTimer = awaitDuration;
    }

    /// <summary>Casts the skill if that is useful now.</summary>
    protected abstract bool TryToUseSkill();

    /// <summary>Resets what the assistant has observed so far.</summary>
    protected virtual void ResetTest() { }

    /// <returns>Whether a command to cast the skill was given.</returns>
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

    /// <summary>The skill's first effect of this type, or null.</summary>
    internal static T? FindEffect<T>(SkillItem skill) where T : SkillModificatorInfoBase
        => skill.skillData.items.SelectMany(element => element.modificators).OfType<T>().FirstOrDefault();

    public bool IsFriend(Player other) => battle.players.InAlliance(other, player);

    /// <summary>Whether the player is an enemy. The neutral player isn't.</summary>
    public bool IsEnemy(Player other) => !IsFriend(other) && !other.info.isNeutral;

    protected bool Sees(UnitGroup group) => battle.multiscreen.IsPointInsideScreen(player, group) && group.IsSeenBy(player);

    /// <summary>The building with the highest value, or null if none reaches the minimum.</summary>
    /// <param name="measure">Returns the value of a building, or null to exclude it.</param>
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

    /// <summary>The building with the highest value among those on which the skill can be cast.</summary>
    protected PointInfo? FindBestTarget(Func<AI6MapState.PointState, float?> measure, float least = float.NegativeInfinity)
    {
        if (element?.filter is not SkillPointsFilterBase buildings) return FindBest(measure, least);
        buildings.FindPossible(targets, new(player, skill.skillData, default, isAimed: true));
        return FindBest(state => targets.Contains(state.point) ? measure(state) : null, least);
    }

    /// <summary>The element of the skill that costs energy.</summary>
    internal static SkillDataElement? FindElement(SkillItem skill) => Array.Find(skill.skillData.items, element => element.isSpendsEnergy);

    private static float GetAwaitDuration(AIBase ai, SkillItem skill)
        => skill.values.isOverrideSkill ? 0 : ai.GetSkillSlotAwaitDuration(skill.values.slotIndex);
}
