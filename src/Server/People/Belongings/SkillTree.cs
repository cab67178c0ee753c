using Server.Economy;
using VL2.Database;

namespace Server.People;

/// <summary>The player's own tree. Each of its tiers sells one level of some skills, and opens when the one before is complete.</summary>
public sealed class SkillTree
{
    /// <summary>The levels of all skills, by <see cref="PassiveSkill"/>.</summary>
    public int[] levels = new int[Enum.GetValues<PassiveSkill>().Length];

    /// <summary>The tiers whose reward was taken, from 1.</summary>
    public HashSet<int> taken = [];

    /// <summary>What was paid for the skills that are learned. Null in documents from before it was counted.</summary>
    public int? paidRunes, paidGold;

    /// <summary>How many tiers are complete.</summary>
    public int CountTiers(AccountTree tree) => tree.parts.TakeWhile(part => part.CountLearned(this) == part.skills.Length).Count();

    /// <summary>What all that isn't learned yet costs.</summary>
    public int CountMissing(AccountTree tree) => tree.runes - CountRunes(tree);

    public int CountRunes(AccountTree tree) => tree.parts.Sum(part => part.CountLearned(this) * part.tier.runes);

    public int CountGold(AccountTree tree) => tree.parts.Sum(part => part.CountLearned(this) * part.tier.gold);

    /// <summary>What a skill makes of something.</summary>
    public float GetFactor(MatchRecords records, PassiveSkill skill) => records.FindPassiveSkill(skill)?.GetFactor(levels[(int)skill]) ?? 1;
}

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

/// <summary>
/// Each part of the own tree ends with something that others see. When a new version or the server's owner puts it there, whoever has already taken
/// the reward of that part gets it in a parcel.
/// </summary>
internal static class TreeLooks
{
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
        turn.person.news.drops.Add(drop);
        turn.person.hasChanged = true;
    }
}
