using VL2.Database;
using VL2.ServerApi;
using static Server.Economy.Offers;

namespace Server.People;

/// <summary>Makes special offers to players on certain occasions. A player never has the same offer twice at a time.</summary>
internal static class Offering
{
    /// <summary>How many days an offer waits for the player to look at it.</summary>
    private const int Patience = 14;

    /// <summary>Players get an offer when they come back after missing this many days or more.</summary>
    private const int LongAway = 7;

    /// <summary>The number of days at the end of an event on which the next steps of its road are offered.</summary>
    private const int FeastEnds = 2;

    /// <summary>The offers that can still be bought, each with its entry in the economy.</summary>
    public static IEnumerable<(OpenOffer offer, Offer line)> GetOffers(this Turn turn)
        => from offer in turn.person.offers.open
           let line = Array.Find(turn.economy.offers.all, line => line.number == offer.number)
           where line != null && offer.until > turn.now && turn.FindNextStep(offer, line) < line.steps.Length
           select (offer, line);

    /// <summary>
    /// The index of the next step to buy; the number of steps if none is left. Steps for features that the player hasn't unlocked are skipped.
    /// </summary>
    public static int FindNextStep(this Turn turn, OpenOffer offer, Offer line)
    {
        var step = offer.bought;
        while (line.steps.ElementAtOrDefault(step)?.feature is { } feature && !turn.person.HasOpened(turn.economy, feature)) step++;
        return step;
    }

    /// <param name="hero">The hero whom the occasion is about.</param>
    /// <param name="rarity">The rarity of the piece of gear that the occasion is about.</param>
    public static void Offer(this Turn turn, Occasion occasion, OwnedHero? hero = null, HeroInventoryItemRarity rarity = default)
    {
        foreach (var line in turn.economy.offers.all)
            if (line.occasion == occasion && (line.heroLevels == 0 || hero!.level % line.heroLevels == 0) && rarity >= line.rarity)
                Open(turn, line, new() { until = line.isOnce ? long.MaxValue : turn.now + Patience * 24 * Calendar.Hour, rarity = rarity }, hero);
    }

    /// <summary>Makes the offers of a new day. The player's last day can be long ago.</summary>
    public static void RenewOffers(this Turn turn, int lastDay, int day)
    {
        foreach (var offer in turn.person.offers.open)
            if (Array.Exists(turn.economy.offers.all, line => line.number == offer.number && line.isOnce))
                offer.until = long.MaxValue; // the player may have got it when it still had an end
        turn.person.offers.open.RemoveAll(offer => offer.until <= turn.now);
        if (day - lastDay > LongAway && turn.person.activeDays > 1) turn.Offer(Occasion.Return);
        foreach (var line in turn.economy.offers.all)
            if (line.occasion == Occasion.FeastEnd) OfferSteps(turn, line, day);
            else if (FindEnd(turn, line.occasion, day) is { } end) Open(turn, line, new() { until = Calendar.GetBegin(end) });
    }

    /// <summary>Called when the player looks at an offer. If the offer lasts for some hours, these begin with the first look.</summary>
    public static void Look(this OpenOffer offer, Turn turn, Offer line)
    {
        if (offer.isSeen) return;
        offer.isSeen = true;
        turn.person.today.offersSeen++;
        if (line.hours > 0) offer.until = turn.now + line.hours * Calendar.Hour;
    }

    /// <summary>
    /// Whether the window of an offer may open by itself. The player must have fought some matches, and mustn't have seen too many offers today.
    /// </summary>
    public static bool MayShowOffer(this Turn turn)
        => turn.person.today.offersSeen < turn.economy.offers.windowsADay && turn.person.CountMatches() >= turn.economy.offers.matchesBefore;

    /// <summary>Offers the next steps of events that end soon.</summary>
    private static void OfferSteps(Turn turn, Offer line, int day)
    {
        foreach (var days in turn.person.GetEvents(turn.economy, day))
        {
            if (days.rules.road is not { } road || days.GetPhase(day) != ChallengePhase.Active) continue;
            var reached = new StepRoad(turn, road, turn.person.ReadProgress(days)).CountReached();
            var end = days.GetNextDay(day);
            if (end - day > FeastEnds || 2 * reached < road.steps.Length || reached >= road.steps.Length) continue;
            Open(turn, line, new() { until = Calendar.GetBegin(end), feast = days.rules.number });
        }
    }

    /// <summary>
    /// Makes an offer if its first step has a reward that is useful to the player in full, and if the same offer isn't open already. Souls aren't
    /// useful for a hero who has enough for the next level.
    /// </summary>
    /// <param name="offer">The new offer with its end, and with the rarity or the event that it is about.</param>
    private static void Open(Turn turn, Offer line, OpenOffer offer, OwnedHero? hero = null)
    {
        var log = turn.person.offers;
        var hasSouls = hero?.NeedsMore(turn.economy) == false;
        if (!Array.Exists(line.steps[0].rewards, reward => reward.All(IsOfUse))) return;
        if (log.open.Exists(offer => offer.number == line.number && offer.until > turn.now)) return;
        offer.id = ++log.lastId;
        offer.number = line.number;
        offer.hero = hero?.clientId ?? 0;
        offer.isSeen = line.isUsual;
        log.open.Add(offer);

        bool IsOfUse(Belonging some) => some.HasUse(turn, hero) && !(hasSouls && some is Souls);
    }

    /// <summary>The first day on which the offers of an occasion are over; null if it isn't the time for them.</summary>
    private static int? FindEnd(Turn turn, Occasion occasion, int day)
    {
        var (week, days) = (Calendar.GetNextWeek(day), turn.economy.seasonPass.seasonDays);
        var season = Calendar.GetFirstDay(Calendar.GetPeriod(day, days) + 1, days);
        var secondWeek = season - days + 7;
        return occasion switch
        {
            Occasion.SeasonEnd or Occasion.SeasonMissed when !turn.person.HasOpened(turn.economy, FeatureId.Season) => null,
            Occasion.Daily => day + 1,
            Occasion.Weekly => week,
            Occasion.Weekend when week - day <= 2 => week,
            Occasion.Baking => BoostersPart.Find(turn)?.nextDay,
            Occasion.SeasonEnd when season - day <= 7 => season,
            Occasion.SeasonMissed when day < secondWeek => secondWeek,
            _ => null,
        };
    }
}

/// <summary>The special offers of a player.</summary>
public sealed class OfferLog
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
