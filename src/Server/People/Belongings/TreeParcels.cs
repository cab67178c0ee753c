using VL2.Database;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Gives players what is due to them after the skill tree was changed, by a new version or by the server's owner.</summary>
internal static class TreeParcels
{
    /// <summary>
    /// Refunds what the player has paid beyond the current price of their learned skills, after skills became cheaper or were removed.
    /// </summary>
    public static void RefundTree(this Turn turn)
    {
        var (own, tree) = (turn.person.tree, turn.economy.accountTree);
        var (runes, gold) = (own.CountRunes(tree), own.CountGold(tree));
        own.paidRunes ??= runes;
        own.paidGold ??= gold;
        var moreRunes = Math.Max(0, own.paidRunes.Value - runes);
        var moreGold = Math.Max(0, own.paidGold.Value - gold);
        if (moreRunes + moreGold == 0) return;
        own.paidRunes -= moreRunes;
        own.paidGold -= moreGold;
        own.levels = [.. own.levels.Select((level, skill) => Math.Min(level, tree.CountLevels((PassiveSkill)skill)))];
        var drop = turn.Grant([new Runes { count = moreRunes }, new Gold { count = moreGold }]);
        drop.skillsRebalance = true;
        Bring(turn, drop);
    }

    /// <summary>Gives avatars, borders and trophies that were added to the reward of a tier after the player had taken it.</summary>
    public static void BringTreeLooks(this Turn turn)
    {
        Belonging[] missing =
        [
            .. from part in turn.economy.accountTree.parts.Index()
               where turn.person.tree.taken.Contains(part.Index + 1)
               from some in part.Item.tier.reward
               where some is Avatar or Border or Trophy && some.HasUse(turn, hero: null)
               select some,
        ];
        if (missing.Length == 0) return;
        var drop = turn.Grant([.. missing]);
        drop.isForTree = true;
        Bring(turn, drop);
    }

    private static void Bring(Turn turn, DropItemResponseTO drop)
    {
        turn.person.news.drops.Add(drop);
        turn.person.hasChanged = true;
    }
}
