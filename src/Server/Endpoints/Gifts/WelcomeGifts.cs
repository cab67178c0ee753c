using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gifts for new players on each of their first days of play, which needn't be consecutive.</summary>
public static class WelcomeGifts
{
    /// <summary>Gives all gifts that wait to be taken.</summary>
    internal static OpenCampaignCargoResponseTO Take(CallContext context)
    {
        var gifts = GetWaiting(context).ToList();
        return new OpenCampaignCargoResponseTO
        {
            drops = [.. gifts.Select(gift => context.GrantOnce(context.person.welcomeTaken, gift.day, true, gift.reward))],
        };
    }

    /// <summary>Gives the first gift that waits to be taken.</summary>
    public static DropItemResponseTO TakeFirst(CallContext context)
    {
        var (day, reward) = GetWaiting(context).FirstOrDefault();
        return context.GrantOnce(context.person.welcomeTaken, day, reward != null, reward!);
    }

    internal static StreakDataTO Show(CallContext context) => new()
    {
        name = GiftOccasions.Welcome,
        items = [.. from gift in context.economy.gifts.welcome.Index()
                    let isTaken = context.person.welcomeTaken.Contains(gift.Index)
                    select new StreakDataTO.Rewards
                    {
                        indexCondition = gift.Index,
                        cargoes = Cargoes.Of(context, gift.Item, isTaken: isTaken),
                        isAvailable = gift.Index < context.person.activeDays,
                        isCollected = isTaken,
                    }],
    };

    private static IEnumerable<(int day, Reward reward)> GetWaiting(CallContext context)
        => context.economy.gifts.welcome.Index().Take(context.person.activeDays).Where(gift => !context.person.welcomeTaken.Contains(gift.Index));
}
