using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.MiniRouletteContentItemTO;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.SmallWheel;

/// <summary>The small wheel of an event.</summary>
internal sealed record EventSmallWheel(CurrentEvent current)
{
    public int number => current.number;
    public MiniRouletteContentItemTO content => current.rules.smallWheel!;
    public Item[] items => content.items!;
    public CostTO price => content.spinCost!;

    /// <summary>Whether the player has said what they can do without.</summary>
    public bool isConfirmed => items.Count(item => item.excluded) == content.exclusionsCount;

    public bool isEmpty => Array.TrueForAll(items, item => item.claimed || item.excluded);

    public bool canPay => SocialUtils.player.CanSpend([price]);
    public bool canSpin => isConfirmed && !isEmpty && canPay;

    /// <summary>All prizes as fields of a wheel. What is won or left out has no width.</summary>
    /// <param name="leftOut">The prizes that the player would leave out, but hasn't confirmed yet.</param>
    public RouletteRewardTO[] GetFields(HashSet<int> leftOut)
    {
        var sum = items.Where(IsThere).Sum(item => item.weight);
        return [.. items.Select((item, index) => new RouletteRewardTO
        {
            rewardGroupId = $"{index}", cargo = item.cargo, chance = IsThere(item, index) ? (float)item.weight / sum : 0,
        })];

        bool IsThere(Item item, int index) => !item.claimed && !item.excluded && !leftOut.Contains(index);
    }
}
