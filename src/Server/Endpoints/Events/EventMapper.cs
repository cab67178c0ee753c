/*
 * Builds two kinds of records for the client: Of describes what an event offers, and OfProgress
 * tells its phase, its countdown and what the player has in it. For an event, the mapper fills the
 * common fields first and then lets each EventPart add to the same record through Show. The
 * season's pass has no event behind it, so SeasonPassMapper fills the same record types from the
 * person's season and the economy, and its RewardRoad takes the place of the parts.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;

namespace Server.Endpoints;

/// <summary>Describes events to the client. Each part of an event adds its own fields.</summary>
internal static class EventMapper
{
    /// <summary>An event with all its parts, and with what can be bought in it.</summary>
    public static ChallengeItemTO Of(CallContext context, EventOccurrence occurrence)
    {
        var rules = occurrence.rules;
        // Kept as an array because it's searched twice: the first unsold pass with 0 levels
        // becomes the plain pass, and the first with more, such as 10, the pass with levels.
        // Either stays null if there's none left to buy.
        var passes = Sell(new EventPassShelf()).Where(pass => !pass.isSold).ToArray();
        var record = new ChallengeItemTO
        {
            id = rules.number,
            name = rules.name,
            picture = rules.picture,
            color = $"{rules.color}",
            seasonId = occurrence.firstDay,
            forNewcomers = rules.forNewcomers,
            campaign = rules.campaign,
            pass = Array.Find(passes, pass => pass.levels == 0),
            passWithLevels = Array.Find(passes, pass => pass.levels > 0),
            stepsAhead = Sell(new EventStepShelf()).FirstOrDefault(steps => !steps.isSold),
            stepPacks = [.. Sell(new RoadStepPackShelf()).Where(steps => !steps.isSold)],
            passBuyTokensNow = rules.tokensWithPass,
            goods = [.. Sell(new EventGoodsShelf())],
            chestForSale = Sell(new EventChestShelf()).FirstOrDefault(chest => !chest.isSold),
        };
        foreach (var part in EventPart.Of(context, occurrence)) part.Show(record);
        return record;

        // Shelves can hold products of several events, so only those with this event's number are
        // kept. The query runs when its result is read.
        IEnumerable<ProductTO> Sell(Shelf shelf)
            => from product in shelf.GetProducts(context) where product.eventNumber == rules.number select ProductMapper.Of(context, product);
    }

    /// <summary>The current phase of an event, and the player's progress in it.</summary>
    public static ChallengesTO.ChallengeTO OfProgress(CallContext context, EventOccurrence occurrence)
    {
        var (rules, today) = (occurrence.rules, context.person.today.number);
        // The countdown ends at the next change of phase, while the duration covers the whole
        // event: 7 days give 604800 seconds. Tokens are 0 if the player has no entry, and a
        // negative balance is shown as 0 too.
        var record = new ChallengesTO.ChallengeTO
        {
            id = rules.number,
            clientId = rules.number,
            phase = (int)occurrence.GetPhase(today),
            sec = Calendar.GetSecondsUntil(occurrence.GetNextDay(today), context.now),
            duration = rules.days * 24 * 60 * 60,
            seasonId = occurrence.firstDay,
            tokens = int.Max(0, context.person.eventTokens.GetValueOrDefault(rules.number)),
            winners = [.. context.person.ReadProgress(occurrence).winners],
        };
        foreach (var part in EventPart.Of(context, occurrence)) part.Show(record);
        return record;
    }
}

/// <summary>Describes the season's pass to the client.</summary>
internal static class SeasonPassMapper
{
    public static ChallengeItemTO Of(CallContext context)
    {
        var record = new ChallengeItemTO
        {
            id = ChallengesTO.BattlePass,
            seasonId = context.person.season.id,
            pointsForVictory = context.economy.matches.win.passPoints,
        };
        RewardRoad.OfSeason(context).Show(record);
        return record;
    }

    public static ChallengesTO.ChallengeTO OfProgress(CallContext context)
    {
        // Seasons follow each other without a gap in this count: in season 4, the countdown runs
        // to the first day of season 5.
        var (season, days) = (context.person.season, context.economy.seasonPass.seasonDays);
        var record = new ChallengesTO.ChallengeTO
        {
            id = ChallengesTO.BattlePass,
            clientId = ChallengesTO.BattlePass,
            phase = (int)ChallengePhase.Active,
            sec = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season.id + 1, days), context.now),
            duration = days * 24 * 60 * 60,
            seasonId = season.id,
        };
        RewardRoad.OfSeason(context).Show(record);
        return record;
    }
}
