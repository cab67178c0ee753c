using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys the skills of the player's own skill tree, tier by tier, and takes the reward of each tier.</summary>
internal sealed class BuyTreeSkills : Habit
{
    public override void Follow(Player player)
    {
        var rules = player.economy.accountTree;
        while (rules.parts.ElementAtOrDefault(player.person.tree.CountTiers(rules)) is { } skillTier
            && player.GetBalance(Currency.Runes) >= skillTier.tier.runes && player.GetBalance(Currency.Gold) >= skillTier.tier.gold)
        {
            var levels = player.person.tree.levels;
            var skill = (int)skillTier.skills.First(skill => levels[(int)skill.name] < skillTier.level
                && (skill.after.Length == 0 || Array.Exists(skill.after, before => levels[(int)before] >= skillTier.level))).name;
            player.Buy(Calls.Skills.Learn, new SkillPassiveTO { skillId = skill, level = skillTier.level });
        }
        for (var tier = 1; tier <= player.person.tree.CountTiers(rules); tier++)
            if (!player.person.tree.taken.Contains(tier))
                player.Take(player.rewards.OfTier(tier), Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = tier });
    }
}
