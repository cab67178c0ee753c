using VL2.Database;
using VL2.ServerApi;
using static Server.Economy.Offers;

namespace Server.People;

/// <summary>Makes special offers to players on certain occasions. A player never has the same offer twice at a time.</summary>
internal static class OfferGenerator
{
    /// <summary>How many days an offer waits for the player to look at it.</summary>
    private const int MaxDaysUnseen = 14;

    /// <summary>Players get an offer when they come back after missing this many days or more.</summary>
    private const int LongAway = 7;

    /// <summary>The number of days at the end of an event on which the next steps of its road are offered.</summary>
    private const int FeastEnds = 2;

    /// <summary>The offers that can still be bought, each with its entry in the economy.</summary>
    public static IEnumerable<(OpenOffer offer, Offer line)> GetOffers(this CallContext context)
        => from offer in context.person.offers.open
           let line = Array.Find(context.economy.offers.all, line => line.number == offer.number)
           where line != null && offer.until > context.now && context.FindNextStep(offer, line) < line.steps.Length
               && (line.isAtEvent || !context.NeverOpens(FeatureId.Shop))
           select (offer, line);

    /// <summary>
    /// The index of the next step to buy; the number of steps if none is left. Steps for features that the player hasn't unlocked are skipped.
    /// </summary>
    public static int FindNextStep(this CallContext context, OpenOffer offer, Offer line)
    {
        var step = offer.bought;
        while (line.steps.ElementAtOrDefault(step)?.feature is { } feature && !context.person.HasOpened(context.economy, feature)) step++;
        return step;
    }

    /// <param name="hero">The hero whom the occasion is about.</param>
    /// <param name="rarity">The rarity of the piece of gear that the occasion is about.</param>
    public static void Offer(this CallContext context, Occasion occasion, OwnedHero? hero = null, HeroInventoryItemRarity rarity = default)
    {
        foreach (var line in context.economy.offers.all)
            if (line.occasion == occasion && (line.heroLevels == 0 || hero!.level % line.heroLevels == 0) && rarity >= line.rarity)
                Open(context, line, new()
                {
                    until = line.isOnce ? long.MaxValue : context.now + MaxDaysUnseen * 24 * Calendar.Hour, rarity = rarity,
                }, hero);
    }

    /// <summary>Makes the offers of a new day. The player's last day can be long ago.</summary>
    public static void RenewOffers(this CallContext context, int lastDay, int day)
    {
        foreach (var offer in context.person.offers.open)
            if (Array.Exists(context.economy.offers.all, line => line.number == offer.number && line.isOnce))
                offer.until = long.MaxValue; // the player may have got it when it still had an end
        var ended = context.person.offers.open.FindAll(offer => offer.until <= context.now);
        ended.ForEach(context.KeepFreeStep);
        context.person.offers.open.RemoveAll(ended.Contains);
        if (day - lastDay > LongAway && context.person.activeDays > 1) context.Offer(Occasion.Return);
        foreach (var line in context.economy.offers.all)
            if (line.occasion == Occasion.FeastEnd) OfferSteps(context, line, day);
            else if (FindEnd(context, line.occasion, day) is { } end) Open(context, line, new() { until = Calendar.GetBegin(end) });
    }

    /// <summary>If an offer has ended before the player could enter the market, its next step is kept if it was free.</summary>
    private static void KeepFreeStep(this CallContext context, OpenOffer offer)
    {
        if (!context.Keeps(FeatureId.Shop) || Array.Find(context.economy.offers.all, line => line.number == offer.number) is not { } line) return;
        if (line.steps.ElementAtOrDefault(context.FindNextStep(offer, line)) is { } step && !step.price.Any())
            RewardGrant.For(context, FeatureId.Shop).Add(step.rewards[0]);
    }

    /// <summary>Called when the player looks at an offer. If the offer lasts for some hours, these begin with the first look.</summary>
    public static void MarkSeen(this OpenOffer offer, CallContext context, Offer line)
    {
        if (offer.isSeen) return;
        offer.isSeen = true;
        context.person.today.offersSeen++;
        if (line.hours > 0) offer.until = context.now + line.hours * Calendar.Hour;
    }

    /// <summary>
    /// Whether the window of an offer may open by itself. The player must have fought some matches, and mustn't have seen too many offers today.
    /// </summary>
    public static bool MayShowOffer(this CallContext context)
        => context.person.today.offersSeen < context.economy.offers.windowsADay
            && context.person.CountMatches() >= context.economy.offers.matchesBefore;

    /// <summary>Offers the next steps of events that end soon.</summary>
    private static void OfferSteps(CallContext context, Offer line, int day)
    {
        foreach (var occurrence in context.person.GetEvents(context.economy, day))
        {
            if (occurrence.rules.road is not { } road || occurrence.GetPhase(day) != ChallengePhase.Active) continue;
            var reached = new RewardRoad(context, road, context.person.ReadProgress(occurrence)).CountReached();
            var end = occurrence.GetNextDay(day);
            if (end - day > FeastEnds || 2 * reached < road.steps.Length || reached >= road.steps.Length) continue;
            Open(context, line, new() { until = Calendar.GetBegin(end), feast = occurrence.rules.number });
        }
    }

    /// <summary>
    /// Makes an offer if its first step has a reward that is useful to the player in full, and if the same offer isn't open already. Souls aren't
    /// useful for a hero who has enough for the next level.
    /// </summary>
    /// <param name="offer">The new offer with its end, and with the rarity or the event that it is about.</param>
    private static void Open(CallContext context, Offer line, OpenOffer offer, OwnedHero? hero = null)
    {
        var log = context.person.offers;
        var hasSouls = hero?.NeedsMore(context.economy) == false;
        if (!Array.Exists(line.steps[0].rewards, reward => reward.All(IsOfUse))) return;
        if (log.open.Exists(offer => offer.number == line.number && offer.until > context.now)) return;
        offer.id = ++log.lastId;
        offer.number = line.number;
        offer.hero = hero?.clientId ?? 0;
        offer.isSeen = line.isUsual;
        log.open.Add(offer);

        bool IsOfUse(Belonging item) => item.HasUse(context, hero) && !(hasSouls && item is Souls);
    }

    /// <summary>The first day on which the offers of an occasion are over; null if it isn't the time for them.</summary>
    private static int? FindEnd(CallContext context, Occasion occasion, int day)
    {
        var (week, days) = (Calendar.GetNextWeek(day), context.economy.seasonPass.seasonDays);
        var season = Calendar.GetFirstDay(Calendar.GetPeriod(day, days) + 1, days);
        var secondWeek = season - days + 7;
        return occasion switch
        {
            Occasion.SeasonEnd or Occasion.SeasonMissed when !context.person.HasOpened(context.economy, FeatureId.Season) => null,
            Occasion.Daily => day + 1,
            Occasion.Weekly => week,
            Occasion.Weekend when week - day <= 2 => week,
            Occasion.Baking => BoostersPart.Find(context)?.nextDay,
            Occasion.SeasonEnd when season - day <= 7 => season,
            Occasion.SeasonMissed when day < secondWeek => secondWeek,
            _ => null,
        };
    }
}

/// <summary>The special offers of a player.</summary>
public sealed class PlayerOffers
{
    public int lastId;
    public List<OpenOffer> open = [];
}

/// <summary>A special offer that a player has got.</summary>
public sealed class OpenOffer
{
    public int id;

    /// <summary>The number of its entry in the economy.</summary>
    public int number;

    /// <summary>The number of the hero for whom it is; 0 for none.</summary>
    public int hero;

    /// <summary>The rarity of the piece of gear that the offer is about, if there is one.</summary>
    public HeroInventoryItemRarity rarity;

    /// <summary>The number of the event to which it belongs; 0 for none.</summary>
    public int feast;

    /// <summary>When it ends, in milliseconds since 1970. The highest possible number if it never does.</summary>
    public long until;

    /// <summary>Whether the player has looked at the offer. Offers that open no window count as seen from the beginning.</summary>
    public bool isSeen;

    /// <summary>The index of the step after the last one that was bought; 0 if none was.</summary>
    public int bought;
}
