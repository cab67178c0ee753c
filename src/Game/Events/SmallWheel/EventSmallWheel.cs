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

    /// <summary>Whether the player has confirmed which prizes to exclude.</summary>
    public bool isConfirmed => items.Count(item => item.excluded) == content.exclusionsCount;

    public bool isEmpty => Array.TrueForAll(items, item => item.claimed || item.excluded);

    public bool canPay => SocialUtils.player.CanSpend([price]);
    public bool canSpin => isConfirmed && !isEmpty && canPay;

    /// <summary>All prizes as fields of a wheel. Prizes that were won or excluded have a chance of 0.</summary>
    /// <param name="leftOut">The indices of the prizes that the player has selected to exclude, but not confirmed.</param>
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
