using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// How often skills can be cast, and how far the talent grows.

/// <summary>Skills can be cast only so often in a match.</summary>
public sealed class HeroSkills : CustomRule
{
    /// <summary>How often the skill of each slot can be cast, the talent last; -1 without a limit.</summary>
    public int[] counts = [-1, -1, -1, -1, -1];

    public override void OnPlayerCreated(Player player)
    {
        foreach (var skill in player.battle.skills.items)
            if (skill.owner == player && skill.values.slotIndex >= 0 && skill.values.slotIndex < counts.Length)
                skill.values.usesLeft = counts[skill.values.slotIndex];
    }
}

/// <summary>The hero's talent takes only its first forms.</summary>
public sealed class MaxTalentLevel : CustomRule
{
    /// <summary>How many forms the talent can take beside the usual one.</summary>
    public int maxLevel;

    public override int GetMaxTalentLevel(int value) => maxLevel;
}
