using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// Rules that limit how often skills can be cast, and how many forms the talent can take.

/// <summary>Limits how often skills can be cast in a match.</summary>
public sealed class HeroSkills : CustomRule
{
    /// <summary>How often the skill of each slot can be cast, with the talent last; -1 for no limit.</summary>
    public int[] counts = [-1, -1, -1, -1, -1];

    public override void OnPlayerCreated(Player player)
    {
        foreach (var skill in player.battle.skills.items)
            if (skill.owner == player && skill.values.slotIndex >= 0 && skill.values.slotIndex < counts.Length)
                skill.values.usesLeft = counts[skill.values.slotIndex];
    }
}

/// <summary>Limits how many forms the hero's talent can take.</summary>
public sealed class MaxTalentLevel : CustomRule
{
    /// <summary>How many forms the talent can take in addition to the usual one.</summary>
    public int maxLevel;

    public override int GetMaxTalentLevel(int value) => maxLevel;
}
