using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The skill tree of the player's account, which helps all heroes.</summary>
public static class AccountTreeCalls
{
    public static ProfileResponseTO.PassiveTO Buy(CallContext context, SkillPassiveTO request)
    {
        var (tree, own) = (context.economy.accountTree, context.person.tree);
        var skill = tree.branches.SelectMany(branch => branch.skills).FirstOrDefault(skill => (int)skill.name == request.skillId)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The tree has no such skill");
        var level = own.levels[request.skillId] + 1;
        if (request.level != level) throw new RefusedException(ErrorCode.VALIDATION, $"Level {level} comes next");
        var skillTier
            = tree.parts.Take(own.CountTiers(tree) + 1).FirstOrDefault(skillTier => skillTier.level == level && skillTier.skills.Contains(skill))
            ?? throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Its tier isn't open yet");
        if (skill.after.Length > 0 && !Array.Exists(skill.after, before => own.levels[(int)before] >= level))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Another skill has to be learned before this one");
        context.Pay(skillTier.tier.price);
        own.levels[request.skillId] = level;
        own.paidRunes += skillTier.tier.runes;
        own.paidGold += skillTier.tier.gold;
        return Show(context.economy, context.person);
    }

    /// <summary>Resets all skills, and refunds what the player has paid for them.</summary>
    public static ProfileResponseTO.PassiveTO Reset(CallContext context)
    {
        var own = context.person.tree;
        Reward paid = [new Runes { count = own.paidRunes ?? 0 }, new Gold { count = own.paidGold ?? 0 }];
        Array.Clear(own.levels);
        (own.paidRunes, own.paidGold) = (0, 0);
        context.Grant(paid);
        return Show(context.economy, context.person);
    }

    public static TierAwardTO TakeReward(CallContext context, TierAwardRequestTO request)
    {
        var (tree, own) = (context.economy.accountTree, context.person.tree);
        if (request.tierId < 1 || request.tierId > tree.parts.Length)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such tier");
        var reward = tree.parts[request.tierId - 1].tier.reward;
        return new TierAwardTO { drops = [context.GrantOnce(own.taken, request.tierId, own.CountTiers(tree) >= request.tierId, reward)] };
    }

    internal static ProfileResponseTO.PassiveTO Show(EconomyData economy, Person person) => new()
    {
        skills = person.tree.levels,
        awardsAcquired = [.. economy.accountTree.parts.Select((_, index) => person.tree.taken.Contains(index + 1) ? 1 : 0)],
        level = person.tree.CountTiers(economy.accountTree),
        runesUsed = person.tree.paidRunes ?? 0,
        goldUsed = person.tree.paidGold ?? 0,
        runesMax = economy.accountTree.runes,
    };

    /// <summary>
    /// Stores the player's current tier of the tree in <paramref name="user"/>, and the share of that tier's skills that they have learned.
    /// </summary>
    internal static void FillTier(EconomyData economy, Person person, UserInfoBaseTO user)
    {
        var tree = economy.accountTree;
        user.passiveTier = Math.Min(tree.parts.Length, person.tree.CountTiers(tree) + 1);
        var skillTier = tree.parts[user.passiveTier - 1];
        user.passiveTierProgress = (float)skillTier.CountLearned(person.tree) / skillTier.skills.Length;
    }
}
