using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>
/// The rule for skills that change what whole players can do, wherever they are cast. They are kept for a moment in which much is at stake: while
/// large armies of the player and its enemies march on each other's buildings.
/// </summary>
public class AISkillMoment(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many times the least number of units must be at stake, since only some of all who fight feel the difference.</summary>
    private const float Crowds = 2.5f;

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
        return total >= Crowds * leastUnits && place != null && UseSkill(place.position);
    }

    /// <summary>Whether the skill would help against this enemy.</summary>
    protected virtual bool Helps(Player enemy) => true;

    /// <summary>How many units a group puts at stake: the player's own attackers, or defenders who are attacked.</summary>
    private int CountStake(UnitGroup group)
    {
        var (attacker, defender) = (group.owner, group.toPoint.owner);
        if (attacker == player) return IsEnemy(defender) && !group.isFake && Helps(defender) ? group.countWithoutDead : 0;
        return defender == player && IsEnemy(attacker) && Helps(attacker) ? int.Min(group.countWithoutDead, (int)group.toPoint.garrison.value) : 0;
    }

    /// <summary>Where to cast the skill. It may be one for the owner of the building on which it is cast.</summary>
    private PointInfo? FindPlace(UnitGroup group)
        => FindBestTarget(state => state.point == group.toPoint ? 1 : state.point == group.fromPoint ? 0 : null);
}

/// <summary>Lifts the morale of the player's army when much is at stake against those whose morale isn't lower.</summary>
public sealed class AISkillIncreaseMorale(AIBase ai, SkillItem skill) : AISkillMoment(ai, skill)
{
    private readonly float starsCount = FindEffect<PlayersIncreaseMorale>(skill)?.increaseLevel ?? 0;

    /// <summary>Waits until all of it counts: what goes beyond the highest level would be lost.</summary>
    protected override bool TryToUseSkill() => GetLevel(player) + starsCount < battle.morale.levelsCount && base.TryToUseSkill();

    protected override bool Helps(Player enemy) => GetLevel(player) <= GetLevel(enemy);

    private static int GetLevel(Player of) => of.values.morale.currentMoraleIndex;
}

/// <summary>Takes the morale of an enemy who has enough of it, when much is at stake between them.</summary>
public sealed class AISkillMoraleThief(AIBase ai, SkillItem skill) : AISkillMoment(ai, skill)
{
    private readonly float stars = FindEffect<PointsMoraleThief>(skill)?.starStealAmount ?? 0;

    /// <summary>An enemy is worth the while who has half of what the skill can take.</summary>
    protected override bool Helps(Player enemy) => enemy.morale.GetMoraleStarsCount() >= stars / 2;
}
