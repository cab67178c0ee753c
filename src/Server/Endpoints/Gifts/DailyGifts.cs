using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The daily gifts, which the game shows beside the quests.</summary>
public static class DailyGifts
{
    /// <summary>Gives the next daily gift. Only a limited number can be doubled each day.</summary>
    public static DropItemResponseListTO Take(Turn turn, DailyTakeTO request)
    {
        var (gifts, chests) = (turn.economy.gifts.daily, turn.person.dailyChests);
        if (request.x2 && chests.doubled++ >= gifts.doubledADay)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "No more gifts come twice today");
        var gift = chests.Take(turn.person.today.number, gifts);
        return new DropItemResponseListTO { drops = [.. Enumerable.Range(0, request.x2 ? 2 : 1).Select(_ => turn.Grant(gift))] };
    }

    internal static ProfileResponseTO.PlacementDataTO ShowDoubling(Turn turn) => new()
    {
        name = "daily",
        countRemaining = Math.Max(0, turn.economy.gifts.daily.doubledADay - turn.person.dailyChests.doubled),
    };

    internal static QuestsResponseTO.DailyTO Show(Turn turn)
    {
        var (gifts, chests, today) = (turn.economy.gifts.daily, turn.person.dailyChests, turn.person.today.number);
        var taken = chests.IsOpen(today) ? chests.taken : gifts.chests.Length;
        return new QuestsResponseTO.DailyTO
        {
            index = taken,
            secs = chests.IsOpen(today) ? 0 : Calendar.GetSecondsUntil(today + 1, turn.now),
            items = [.. gifts.chests.Select((gift, index)
                => new QuestsResponseTO.DailyTO.Item { things = Cargoes.Of(turn, gift, isTaken: index < taken) })],
        };
    }
}
