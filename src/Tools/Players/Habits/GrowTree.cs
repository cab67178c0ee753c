using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Buys the skills of the tree, tier by tier, and takes the reward of each tier.</summary>
internal sealed class GrowTree : Habit
{
    public override void Follow(Player player)
    {
        var rules = player.economy.accountTree;
        while (player.person.tree.CountTiers(rules) is var tier && tier < rules.tiers.Length
            && player.GetBalance(Currency.Runes) >= rules.tiers[tier].runes)
        {
            var levels = player.person.tree.levels;
            var skill = (int)rules.skills.First(skill => levels[(int)skill.name] == tier
                && (skill.after.Length == 0 || Array.Exists(skill.after, before => levels[(int)before] > tier))).name;
            player.Buy(Calls.Skills.Learn, new SkillPassiveTO { skillId = skill, level = tier + 1 });
        }
        for (var tier = 1; tier <= player.person.tree.CountTiers(rules); tier++)
            if (!player.person.tree.taken.Contains(tier)) player.Do(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = tier });
    }
}
