using VL2.Database;

namespace Server.Economy;

/// <summary>Good opportunities that come by themselves.</summary>
public sealed class Offers
{
    /// <summary>Windows with offers that may open by themselves in a day. None does after a defeat.</summary>
    public required int windowsADay;

    /// <summary>Newcomers shall play: before so many matches no window opens.</summary>
    public required int matchesBefore;

    /// <summary>The most important ones first.</summary>
    public required Offer[] all;

    public sealed class Offer
    {
        /// <summary>By it people's documents remember the offer, and the game knows its poster.</summary>
        public required int number;
        public required Occasion occasion;

        /// <summary>For <see cref="Occasion.HeroLevel"/>: every so many levels.</summary>
        public int heroLevels;

        /// <summary>For <see cref="Occasion.BetterGear"/>: for pieces that are at least so rare.</summary>
        public HeroInventoryItemRarity rarity;

        /// <summary>So long it stays once somebody has looked at it. Those of the calendar end with their time.</summary>
        public int hours;

        /// <summary>They are bought one after the other.</summary>
        [NeverNone] public required Step[] steps;

        /// <summary>It comes again and again. So it waits at the stall, and opens no window.</summary>
        public bool isUsual => occasion is Occasion.Daily or Occasion.Weekly;
    }

    public sealed class Step
    {
        public required Price price;

        /// <summary>The player chooses among them.</summary>
        [NeverNone] public required Reward[] rewards;

        /// <summary>So many of them come for the price.</summary>
        public int choices = 1;

        /// <summary>For <see cref="Occasion.BetterGear"/>: so many come along, of the rarity of that piece.</summary>
        public int shards;

        /// <summary>For <see cref="Occasion.FeastEnd"/>: so many steps of its road come along.</summary>
        public int roadSteps;

        /// <summary>For all of them at once, if that can be had, too. Not where several come for the price.</summary>
        public Price? together;
    }

    public enum Occasion
    {
        /// <summary>The first day of play.</summary>
        Welcome,

        /// <summary>Somebody has been away for a week or longer.</summary>
        Return,

        /// <summary>Another hero has joined.</summary>
        NewHero,
        HeroLevel,

        /// <summary>Several pieces have become a better one.</summary>
        BetterGear,

        /// <summary>Enough stars have opened the next campaign.</summary>
        NewLand,

        /// <summary>The last days of an event, for whoever has come half of its road and not yet to the end.</summary>
        FeastEnd,

        /// <summary>The last week of a season.</summary>
        SeasonEnd,

        /// <summary>The first week of the next one: something that nobody can win any more.</summary>
        SeasonMissed,
        Weekend,
        Weekly,
        Daily,
    }
}
