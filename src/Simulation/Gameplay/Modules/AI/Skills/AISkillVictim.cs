using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Gives the largest garrison in peace for courage, while the others have more of that.</summary>
public sealed class AISkillVictim(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The highest level of morale with which the player makes a sacrifice.</summary>
    private const int HighestLevel = 2;

    protected override bool TryToUseSkill()
        => player.values.morale.currentMoraleIndex <= HighestLevel && CompareMorale() <= 0
            && FindBestTarget(state => AISkillBuilding.Reserves(this, state), leastUnits) is { } victim
            && UseSkill(victim.position);

    /// <summary>How much more morale the player's side has than all others.</summary>
    private float CompareMorale()
    {
        var difference = 0f;
        foreach (var other in battle.players.players)
            if (!other.values.dead) difference += IsFriend(other) ? other.morale.moralePoints : -other.morale.moralePoints;
        return difference;
    }
}
