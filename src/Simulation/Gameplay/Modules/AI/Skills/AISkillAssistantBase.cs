using KX;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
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
    protected readonly AIBase ai = ai;
    protected readonly SkillItem skill = skill;
    private readonly float awaitDuration = ai.GetSkillSlotAwaitDuration(skill.values.slotIndex);

    /// <summary>Seconds until it looks for a chance to cast. They only pass while the skill is ready.</summary>
    private float skillTimer = ai.GetSkillSlotAwaitDuration(skill.values.slotIndex);

    protected Player player => ai.player;

    protected Battle battle => ai.battle;

    /// <summary>Each frame.</summary>
    public virtual void Update()
    {
    }

    /// <summary>Each frame, after <see cref="Update"/> of all skills.</summary>
    public void UpdateTick(float deltaTime)
    {
        if (!skill.CanBeActivated(checkCooldown: true))
        {
            ResetTest();
            return;
        }
        skillTimer = float.Max(0, skillTimer - deltaTime);
        if (skillTimer == 0 && TryToUseSkill()) skillTimer = awaitDuration;
    }

    /// <summary>Casts the skill if that is a good idea at this moment.</summary>
    protected abstract bool TryToUseSkill();

    /// <summary>Forgets what it has watched so far.</summary>
    protected virtual void ResetTest()
    {
    }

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
    protected static T? FindEffect<T>(SkillItem skill) where T : SkillModificatorInfoBase
        => skill.skillData.items.SelectMany(element => element.modificators).OfType<T>().FirstOrDefault();

    protected bool IsFriend(Player other) => battle.players.InAlliance(other, player);

    /// <summary>Not only the buildings that nobody owns.</summary>
    protected bool IsEnemy(Player other) => !IsFriend(other) && !other.info.isNeutral;

    protected bool IsOnScreen(UnitGroup group) => battle.multiscreen.IsPointInsideScreen(player, group);

    /// <summary>The building that is worth most, or none when no building is worth anything.</summary>
    /// <param name="measure">What it is worth; none when it is out of the question.</param>
    protected PointInfo? FindBest(Func<AI6MapState.PointState, float?> measure)
    {
        PointInfo? best = null;
        var bestValue = float.NegativeInfinity;
        for (var i = 0; i < ai.mapState.count; i++)
        {
            var state = ai.mapState[i];
            if (!battle.multiscreen.IsPointInsideScreen(player, state.point) || measure(state) is not { } value || value <= bestValue) continue;
            (best, bestValue) = (state.point, value);
        }
        return best;
    }
}
