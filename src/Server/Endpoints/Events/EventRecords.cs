/*
 * Turns the events of a turn into records for the client. Of gathers the rules of an event and the
 * products that belong to it, and OfProgress gathers the state that changes with the day and the
 * player. Both end by passing the record to each EventPart, so fields that only some events have
 * are filled there. The season's pass gets records of the same two types, but from the season and
 * its StepRoad instead of days and parts.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>Describes events to the client. Each part of an event adds its own fields.</summary>
internal static class EventRecords
{
    /// <summary>An event with all its parts, and with what can be bought in it.</summary>
    public static ChallengeItemTO Of(Turn turn, EventDays days)
    {
        var rules = days.rules;
        // Sold passes are dropped before the choice below, so a pass that's already bought doesn't
        // hide another of its kind. Levels decide the kind: 0 is the plain pass, and anything
        // above it the one with levels.
        var passes = Sell(new EventPassShelf()).Where(pass => !pass.isSold).ToArray();
        var record = new ChallengeItemTO
        {
            id = rules.number,
            name = rules.name,
            picture = rules.picture,
            color = $"{rules.color}",
            seasonId = days.firstDay,
            forNewcomers = rules.forNewcomers,
            campaign = rules.campaign,
            pass = Array.Find(passes, pass => pass.levels == 0),
            passWithLevels = Array.Find(passes, pass => pass.levels > 0),
            stepsAhead = Sell(new EventStepShelf()).FirstOrDefault(steps => !steps.isSold),
            stepPacks = [.. Sell(new EventStepPackShelf()).Where(steps => !steps.isSold)],
            passBuyTokensNow = rules.tokensWithPass,
            goods = [.. Sell(new EventGoodsShelf())],
        };
        // Comes last, so a part finds the common fields filled and can still change them.
        foreach (var part in EventPart.Of(turn, days)) part.Show(record);
        return record;

        // Compares event numbers because a shelf answers for the turn, not for one event.
        IEnumerable<ProductTO> Sell(Shelf shelf)
            => from product in shelf.GetProducts(turn) where product.eventNumber == rules.number select ProductRecords.Of(turn, product);
    }

    /// <summary>The current phase of an event, and the player's progress in it.</summary>
    public static ChallengesTO.ChallengeTO OfProgress(Turn turn, EventDays days)
    {
        var (rules, today) = (days.rules, turn.person.today.number);
        // An event of 3 days has a duration of 259200 seconds in each phase; only the countdown
        // depends on today. Missing or negative tokens are shown as 0.
        var record = new ChallengesTO.ChallengeTO
        {
            id = rules.number,
            clientId = rules.number,
            phase = (int)days.GetPhase(today),
            sec = Calendar.GetSecondsUntil(days.GetNextDay(today), turn.now),
            duration = rules.days * 24 * 60 * 60,
            seasonId = days.firstDay,
            tokens = int.Max(0, turn.person.eventTokens.GetValueOrDefault(rules.number)),
            winners = [.. turn.person.ReadProgress(days).winners],
        };
        foreach (var part in EventPart.Of(turn, days)) part.Show(record);
        return record;
    }
}

/// <summary>Describes the season's pass to the client.</summary>
internal static class PassRecords
{
    public static ChallengeItemTO Of(Turn turn)
    {
        var record = new ChallengeItemTO
        {
            id = ChallengesTO.BattlePass,
            seasonId = turn.person.season.id,
            pointsForVictory = turn.economy.matches.win.passPoints,
        };
        StepRoad.OfSeason(turn).Show(record);
        return record;
    }

    public static ChallengesTO.ChallengeTO OfProgress(Turn turn)
    {
        // The season's length is needed twice: to find the first day of the next season for the
        // countdown, and for the duration in seconds.
        var (season, days) = (turn.person.season, turn.economy.seasonPass.seasonDays);
        var record = new ChallengesTO.ChallengeTO
        {
            id = ChallengesTO.BattlePass,
            clientId = ChallengesTO.BattlePass,
            phase = (int)ChallengePhase.Active,
            sec = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season.id + 1, days), turn.now),
            duration = days * 24 * 60 * 60,
            seasonId = season.id,
        };
        StepRoad.OfSeason(turn).Show(record);
        return record;
    }
}
