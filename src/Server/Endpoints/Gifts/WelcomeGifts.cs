using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gifts for new players on each of their first days of play, which needn't be consecutive.</summary>
public static class WelcomeGifts
{
    /// <summary>Gives all gifts that wait to be taken.</summary>
    internal static OpenCampaignCargoResponseTO Take(Turn turn)
    {
        var gifts = GetWaiting(turn).ToList();
        return new OpenCampaignCargoResponseTO
        {
            drops = [.. gifts.Select(gift => turn.GrantOnce(turn.person.welcomeTaken, gift.day, true, gift.reward))],
        };
    }

    /// <summary>Gives the first gift that waits to be taken.</summary>
    public static DropItemResponseTO TakeFirst(Turn turn)
    {
        var (day, reward) = GetWaiting(turn).FirstOrDefault();
        return turn.GrantOnce(turn.person.welcomeTaken, day, reward != null, reward!);
    }

    internal static StreakDataTO Show(Turn turn) => new()
    {
        name = Placements.Welcome,
        items = [.. from gift in turn.economy.gifts.welcome.Index()
                    let isTaken = turn.person.welcomeTaken.Contains(gift.Index)
                    select new StreakDataTO.Rewards
                    {
                        indexCondition = gift.Index,
                        cargoes = Cargoes.Of(turn, gift.Item, isTaken: isTaken),
                        isAvailable = gift.Index < turn.person.activeDays,
                        isCollected = isTaken,
                    }],
    };

    private static IEnumerable<(int day, Reward reward)> GetWaiting(Turn turn)
        => turn.economy.gifts.welcome.Index().Take(turn.person.activeDays).Where(gift => !turn.person.welcomeTaken.Contains(gift.Index));
}
