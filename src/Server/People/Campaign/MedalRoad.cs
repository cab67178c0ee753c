using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// The rewards for the medals of a campaign: chests for everybody, and beside each a part of the treasure for players who have bought it.
/// </summary>
internal sealed class MedalRoad(CallContext context, Conquest conquest)
{
    /// <summary>Chests have numbers below this one, and the rewards beside them numbers above it.</summary>
    private const int Beside = 100;

    private readonly Economy.Campaign.Chest[] chests = context.economy.campaign.chests;
    private readonly HashSet<int> opened = context.person.campaign.GetOpened(conquest.number);
    private readonly HashSet<int>? unearthed = context.person.campaign.treasures.GetValueOrDefault(conquest.number);

    private Reward[] treasure => conquest.treasure?.rewards ?? [];

    /// <param name="step">From 0.</param>
    public static int GetNumber(int step, bool isTreasure) => (isTreasure ? Beside : 0) + step + 1;

    /// <summary>Gives everything that the player's medals have earned in any campaign: one drop for each campaign with rewards.</summary>
    public static DropItemResponseTO[] TakeAll(CallContext context)
        => [.. Conquest.GetAll(context).ToArray().SelectMany(conquest => new MedalRoad(context, conquest).TakeAll())];

    /// <param name="number">The number of a chest, or of the reward beside it.</param>
    public DropItemResponseTO Take(int number)
    {
        var isTreasure = number > Beside;
        var step = number - GetNumber(0, isTreasure);
        if (step < 0 || step >= (isTreasure ? treasure.Length : chests.Length))
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such chest");
        if (isTreasure && unearthed == null) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This needs the treasure of the campaign");
        var drop = isTreasure ? context.GrantOnce(unearthed!, step, IsReached(step), treasure[step])
            : context.GrantOnce(opened, step, IsReached(step), GetChest(step));
        drop.medals = chests[step].stars;
        return drop;
    }

    /// <summary>Gives everything that the player has reached and not taken yet, as a single drop; empty if there is nothing.</summary>
    public DropItemResponseTO[] TakeAll()
    {
        var (grant, medals) = (new RewardGrant(context), 0);
        for (var step = 0; step < chests.Length && IsReached(step); step++)
        {
            if (!opened.Add(step)) continue;
            grant.Add(GetChest(step));
            medals = chests[step].stars;
        }
        medals = Math.Max(medals, TakeTreasure(grant));
        var drops = grant.ToDrops();
        foreach (var drop in drops) drop.medals = medals;
        return drops;
    }

    /// <summary>Gives all parts of the treasure that the player has reached and not taken yet.</summary>
    /// <returns>The number of medals for the last of these parts; 0 if there were none.</returns>
    public int TakeTreasure(RewardGrant grant)
    {
        var medals = 0;
        for (var step = 0; step < treasure.Length && IsReached(step); step++)
        {
            if (unearthed?.Add(step) != true) continue;
            grant.Add(treasure[step]);
            medals = chests[step].stars;
        }
        return medals;
    }

    private Reward GetChest(int step) => context.economy.campaign.GetChest(conquest.number, step);

    private bool IsReached(int step) => conquest.medals >= chests[step].stars;
}
