using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rule for skills that affect a player as a whole. They are saved for moments when many units are at stake.</summary>
public class AISkillOnPlayer(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The required number of units at stake, as a multiple of <see cref="AISkillAssistantBase.minUnits"/>.</summary>
    private const float MinStakeFactor = 2.5f;

    protected override bool TryToUseSkill()
    {
        var (total, largest) = (0, 0);
        PointInfo? place = null;
        foreach (var group in battle.units.groups)
        {
            var stake = Sees(group) ? CountStake(group) : 0;
            total += stake;
            if (stake > largest) (largest, place) = (stake, FindPlace(group));
        }
        return total >= MinStakeFactor * minUnits && place != null && UseSkill(place.position);
    }

    /// <summary>Whether the skill would help against this enemy.</summary>
    protected virtual bool Helps(Player enemy) => true;

    /// <summary>
    /// How many of the player's units the group puts at stake: its own if it attacks an enemy, or defenders of the building that it attacks.
    /// </summary>
    private int CountStake(UnitGroup group)
    {
        var (attacker, defender) = (group.owner, group.toPoint.owner);
        if (attacker == player) return IsEnemy(defender) && !group.isFake && Helps(defender) ? group.countWithoutDead : 0;
        return defender == player && IsEnemy(attacker) && Helps(attacker) ? int.Min(group.countWithoutDead, (int)group.toPoint.garrison.value) : 0;
    }

    /// <summary>
    /// Where to cast the skill: on the target of the group or, if the skill can't be cast there, on the building that the group comes from.
    /// </summary>
    private PointInfo? FindPlace(UnitGroup group)
        => FindBestTarget(state => state.point == group.toPoint ? 1 : state.point == group.fromPoint ? 0 : null);
}

/// <summary>Raises the morale of the player's army when much is at stake against enemies whose morale isn't lower.</summary>
public sealed class AISkillIncreaseMorale(AIBase ai, SkillItem skill) : AISkillOnPlayer(ai, skill)
{
    private readonly float starsCount = FindEffect<PlayersIncreaseMorale>(skill)?.increaseLevel ?? 0;

    /// <summary>Waits until the full effect is possible: morale above the highest level would be lost.</summary>
    protected override bool TryToUseSkill() => GetLevel(player) + starsCount < battle.morale.levelsCount && base.TryToUseSkill();

    protected override bool Helps(Player enemy) => GetLevel(player) <= GetLevel(enemy);

    private static int GetLevel(Player of) => of.values.morale.currentMoraleIndex;
}

/// <summary>Steals the morale of an enemy when many units are at stake.</summary>
public sealed class AISkillMoraleThief(AIBase ai, SkillItem skill) : AISkillOnPlayer(ai, skill)
{
    private readonly float stars = FindEffect<PointsMoraleThief>(skill)?.starStealAmount ?? 0;

    /// <summary>Whether the enemy has at least half of the morale that the skill can take.</summary>
    protected override bool Helps(Player enemy) => enemy.morale.GetMoraleStarsCount() >= stars / 2;
}
