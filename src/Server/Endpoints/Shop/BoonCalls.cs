/*
 * Shows the mine and premium, and pays out the mine's daily loads. The person's mine counts the
 * loads already taken, and CountDug derives from the active days how many are due; the difference
 * is what waits. TakeFromMine closes that gap, and ShowMine uses the same two numbers for the
 * state of each day.
 */
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Purchases that bring something on several days: premium, and the mine.</summary>
public static class BoonCalls
{
    /// <summary>The number of the only mine that there is.</summary>
    private const int Mine = 1;

    public static MinesTO GetMines(CallContext context) => new() { mines = [ShowMine(context)] };

    /// <summary>Gives all loads that wait, including those of earlier days.</summary>
    public static MineClaimResponseTO TakeFromMine(CallContext context, MineClaimRewardTO request)
    {
        if (request.mineId != Mine) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such mine");
        var (person, mine) = (context.person, context.person.mine);
        var dug = mine.CountDug(person.activeDays);
        // Refuses when nothing waits, so a repeated call on the same day can't pay twice.
        if (mine.taken >= dug) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The next load comes on another day");
        var grant = new RewardGrant(context);
        // Raises the counter with each load until it meets dug. With 2 taken and 5 dug, three
        // loads are added to one grant.
        for (; mine.taken < dug; mine.taken++) grant.Add(context.economy.shop.mine.daily);
        var drop = grant.ToRecord();
        // Needs the finished record, so it comes after all loads are added.
        mine.Note(drop.slots!);
        return new MineClaimResponseTO { drops = [drop] };
    }

    /// <summary>
    /// hadPremium depends on the start, not on the time left.
    /// </summary>
    internal static ProfileResponseTO.PremiumTO ShowPremium(CallContext context)
    {
        var (premium, rules) = (context.person.premium, context.economy.shop.premium);
        return new ProfileResponseTO.PremiumTO
        {
            hadPremium = premium.since > 0,
            secs = Calendar.CountSeconds(context.now, premium.until),
            chestsGoldFactor = rules.chestGoldFactor,
            dailyQuests = rules.dailyQuests,
            brought = premium.brought,
        };
    }

    private static MineTO ShowMine(CallContext context)
    {
        var (mine, rules, activeDays) = (context.person.mine, context.economy.shop.mine, context.person.activeDays);
        // A closed mine is shown as an offer: nothing is taken, no time runs, and the days come
        // from the rules instead of the person's mine.
        var isOpen = !mine.IsEmpty();
        return new MineTO
        {
            id = Mine,
            clientId = Mine,
            product = BoonShelf.Mine,
            activated = isOpen,
            secondsToNextReward = isOpen ? Calendar.GetSecondsUntil(context.person.today.number + 1, context.now) : 0,
            startingRewards = Cargoes.Of(context, rules.now, isTaken: isOpen),
            dailyRewards = [.. Enumerable.Range(0, isOpen ? mine.CountAll() : rules.days).Select(day => new MineDailyRewardTO
            {
                status = GetStatus(day), rewards = Cargoes.Of(context, rules.daily, isTaken: isOpen && day < mine.taken),
            })],
            brought = mine.brought,
        };

        MineDailyRewardTO.Status GetStatus(int day)
        {
            // Days count from 0. With 2 taken and 4 dug, days 0 and 1 are collected, 2 and 3 are
            // ready, and day 4 is not collected yet.
            if (!isOpen || day >= mine.CountDug(activeDays)) return MineDailyRewardTO.Status.NotCollected;
            return day < mine.taken ? MineDailyRewardTO.Status.Collected : MineDailyRewardTO.Status.ReadyToCollect;
        }
    }
}
