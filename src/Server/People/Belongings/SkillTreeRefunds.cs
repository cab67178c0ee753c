using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives players what is due to them after the skill tree was changed, by a new version or by the server's owner.</summary>
internal static class SkillTreeRefunds
{
    /// <summary>
    /// Refunds what the player has paid beyond the current price of their learned skills, after skills became cheaper or were removed.
    /// </summary>
    public static void RefundTree(this CallContext context)
    {
        var (own, tree) = (context.person.tree, context.economy.accountTree);
        var (runes, gold) = (own.CountRunes(tree), own.CountGold(tree));
        own.paidRunes ??= runes;
        own.paidGold ??= gold;
        var moreRunes = Math.Max(0, own.paidRunes.Value - runes);
        var moreGold = Math.Max(0, own.paidGold.Value - gold);
        if (moreRunes + moreGold == 0) return;
        own.paidRunes -= moreRunes;
        own.paidGold -= moreGold;
        own.levels = [.. own.levels.Select((level, skill) => Math.Min(level, tree.CountLevels((PassiveSkill)skill)))];
        var drop = context.Grant([new Runes { count = moreRunes }, new Gold { count = moreGold }]);
        drop.skillsRebalance = true;
        AddNews(context, drop);
    }

    /// <summary>Gives avatars, borders and trophies that were added to the reward of a tier after the player had taken it.</summary>
    public static void BringTreeLooks(this CallContext context)
    {
        Belonging[] missing =
        [
            .. from part in context.economy.accountTree.parts.Index()
               where context.person.tree.taken.Contains(part.Index + 1)
               from item in part.Item.tier.reward
               where item is Avatar or Border or Trophy && item.HasUse(context, hero: null)
               select item,
        ];
        if (missing.Length == 0) return;
        var drop = context.Grant([.. missing]);
        drop.isForTree = true;
        AddNews(context, drop);
    }

    /// <summary>Gives the rewards that wait at completed tiers, since players can't open the page of a tree that is closed for good.</summary>
    public static void BringTierRewards(this CallContext context)
    {
        var (own, tree, grant) = (context.person.tree, context.economy.accountTree, new RewardGrant(context));
        foreach (var (index, part) in tree.parts.Take(own.CountTiers(tree)).Index())
            if (own.taken.Add(index + 1)) grant.Add(part.tier.reward);
        foreach (var drop in grant.ToDrops()) AddNews(context, drop);
    }

    private static void AddNews(CallContext context, DropItemResponseTO drop)
    {
        context.person.news.drops.Add(drop);
        context.person.hasChanged = true;
    }
}
