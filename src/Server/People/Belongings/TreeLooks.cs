namespace Server.People;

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
