using VL2.Database;

namespace Server.People;

/// <summary>
/// Nobody shall have paid more for their tree than it costs now. When a new version or the server's owner makes it cheaper or leaves out skills, the
/// rest comes back in a parcel. A dearer tree stays as it is for whoever has learned from it.
/// </summary>
internal static class TreeRefund
{
    public static void RefundTree(this Turn turn)
    {
        var (own, tree) = (turn.person.tree, turn.economy.accountTree);
        var (runes, gold) = (own.CountRunes(tree), own.CountGold(tree));
        own.paidRunes ??= runes;
        own.paidGold ??= gold;
        var (moreRunes, moreGold) = (Math.Max(0, own.paidRunes.Value - runes), Math.Max(0, own.paidGold.Value - gold));
        if (moreRunes + moreGold == 0) return;
        own.paidRunes -= moreRunes;
        own.paidGold -= moreGold;
        own.levels = [.. own.levels.Select((level, skill) => Math.Min(level, tree.CountLevels((PassiveSkill)skill)))];
        var drop = turn.Grant([new Runes { count = moreRunes }, new Gold { count = moreGold }]);
        drop.skillsRebalance = true;
        turn.person.news.drops.Add(drop);
        turn.person.hasChanged = true;
    }
}
