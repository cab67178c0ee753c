using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Skills can be cast only so often in a match.</summary>
public sealed class HeroSkills : CustomRule
{
    /// <summary>For each slot, the talent last; -1 without a limit.</summary>
    public int[] counts = [-1, -1, -1, -1, -1];

    public override void OnPlayerCreated(Player player)
    {
        foreach (var skill in player.battle.skills.items)
            if (skill.owner == player && skill.values.slotIndex >= 0 && skill.values.slotIndex < counts.Length)
                skill.values.usesLeft = counts[skill.values.slotIndex];
    }
}
