using static VL2.ServerApi.BattleDropTO;

namespace Server.People;

/// <summary>The boosters that came along into a lost battle. As long as some of them are burnt, one of these can still come back.</summary>
public sealed class LostBoosters
{
    public long match;

    /// <summary>All, in the order of their slots.</summary>
    public int[] cards = [];
    public int[] burnt = [];

    /// <param name="spared">Comes back.</param>
    internal BoostersBurnTO Spare(int spared)
    {
        burnt = [.. burnt.Except([spared])];
        return new()
        {
            protectedSlot = Array.IndexOf(cards, spared),
            immuneSlots = FindSlots(card => card != spared && !burnt.Contains(card)),
            burntSlots = FindSlots(burnt.Contains),
        };
    }

    private int[] FindSlots(Predicate<int> isMeant) => [.. cards.Index().Where(card => isMeant(card.Item)).Select(card => card.Index)];
}
