using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The player's tree of skills, which help all heroes.</summary>
public static class TreeCalls
{
    public static ProfileResponseTO.PassiveTO Buy(Turn turn, SkillPassiveTO request)
    {
        var (tree, own) = (turn.economy.accountTree, turn.person.tree);
        var skill = Array.Find(tree.skills, skill => (int)skill.name == request.skillId)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "The tree has no such skill");
        var level = own.levels[request.skillId] + 1;
        if (request.level != level) throw new Refusal(ErrorCode.VALIDATION, $"Level {level} comes next");
        if (level > Math.Min(tree.tiers.Length, own.CountTiers(tree) + 1))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "The next tier isn't open yet");
        if (skill.after.Length > 0 && !Array.Exists(skill.after, before => own.levels[(int)before] >= level))
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "Another skill leads to this one");
        turn.Pay([new Runes { count = tree.tiers[level - 1].runes }]);
        own.levels[request.skillId] = level;
        return Show(turn.economy, turn.person);
    }

    /// <summary>Gives all runes back, so nobody has to fear a choice.</summary>
    public static ProfileResponseTO.PassiveTO Reset(Turn turn)
    {
        var runes = turn.person.tree.CountRunes(turn.economy.accountTree);
        Array.Clear(turn.person.tree.levels);
        turn.Grant([new Runes { count = runes }]);
        return Show(turn.economy, turn.person);
    }

    public static TierAwardTO TakeReward(Turn turn, TierAwardRequestTO request)
    {
        var (tree, own) = (turn.economy.accountTree, turn.person.tree);
        if (request.tierId < 1 || request.tierId > tree.tiers.Length)
            throw new Refusal(ErrorCode.NOT_FOUND, "There is no such tier");
        var reward = tree.tiers[request.tierId - 1].reward;
        return new TierAwardTO { drops = [turn.GrantOnce(own.taken, request.tierId, own.CountTiers(tree) >= request.tierId, reward)] };
    }

    internal static ProfileResponseTO.PassiveTO Show(EconomyData economy, Person person) => new()
    {
        skills = person.tree.levels,
        awardsAcquired = [.. economy.accountTree.tiers.Select((_, index) => person.tree.taken.Contains(index + 1) ? 1 : 0)],
        level = person.tree.CountTiers(economy.accountTree),
        runesUsed = person.tree.CountRunes(economy.accountTree),
        runesMax = economy.accountTree.runes,
    };

    /// <summary>The tier on which somebody is, and how much of it they have.</summary>
    internal static void FillTier(EconomyData economy, Person person, UserInfoBaseTO user)
    {
        var tree = economy.accountTree;
        user.passiveTier = Math.Min(tree.tiers.Length, person.tree.CountTiers(tree) + 1);
        var bought = tree.skills.Count(skill => person.tree.levels[(int)skill.name] >= user.passiveTier);
        user.passiveTierProgress = (float)bought / tree.skills.Length;
    }
}
