using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The daily gifts, which the game shows beside the quests.</summary>
public static class DailyGifts
{
    /// <summary>Gives the next daily gift. Only a limited number can be doubled each day.</summary>
    public static DropItemResponseListTO Take(CallContext context, DailyTakeTO request)
    {
        var (gifts, chests) = (context.economy.gifts.daily, context.person.dailyChests);
        if (request.x2 && chests.doubled++ >= gifts.doubledADay)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No more gifts can be doubled today");
        var gift = chests.Take(context.person.today.number, gifts);
        context.KeepGems();
        return new DropItemResponseListTO { drops = [.. Enumerable.Range(0, request.x2 ? 2 : 1).Select(_ => context.Grant(gift))] };
    }

    internal static ProfileResponseTO.PlacementDataTO ShowDoubling(CallContext context) => new()
    {
        name = "daily",
        countRemaining = Math.Max(0, context.economy.gifts.daily.doubledADay - context.person.dailyChests.doubled),
    };

    internal static QuestsResponseTO.DailyTO Show(CallContext context)
    {
        if (context.NeverOpens(FeatureId.Quests)) return new() { items = [] }; // the quests of events can lead to the page, too
        var (gifts, chests, today) = (context.economy.gifts.daily, context.person.dailyChests, context.person.today.number);
        var taken = chests.IsOpen(today) ? chests.taken : gifts.chests.Length;
        var shown = gifts.chests.Index().Where(gift => !context.KeepsGems(gift.Item)).ToArray();
        return new QuestsResponseTO.DailyTO
        {
            index = shown.Count(gift => gift.Index < taken),
            secs = chests.IsOpen(today) ? 0 : Calendar.GetSecondsUntil(today + 1, context.now),
            items = [.. shown.Select(gift
                => new QuestsResponseTO.DailyTO.Item { things = Cargoes.Of(context, gift.Item, isTaken: gift.Index < taken) })],
        };
    }
}
