using VL2.Database;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Good opportunities that come by themselves.</summary>
public sealed class Offers
{
    /// <summary>Windows with offers that may open by themselves in a day. None does after a defeat.</summary>
    public required int windowsADay;

    /// <summary>How many matches newcomers play before the first window opens.</summary>
    public required int matchesBefore;

    /// <summary>All offers, in the order in which they are shown.</summary>
    public required Offer[] all;

    public sealed class Offer
    {
        /// <summary>The number by which people's documents remember the offer, and the game knows its poster.</summary>
        public required int number;
        public required Occasion occasion;

        /// <summary>For <see cref="Occasion.HeroLevel"/>: after how many levels the offer comes each time.</summary>
        public int heroLevels;

        /// <summary>For <see cref="Occasion.BetterGear"/>: how rare the piece has to be at least.</summary>
        public HeroInventoryItemRarity rarity;

        /// <summary>How long the offer stays once somebody has looked at it. Offers of the calendar end with their time.</summary>
        public int hours;

        /// <summary>The steps of the offer, which are bought one after the other.</summary>
        [NeverNone] public required Step[] steps;

        /// <summary>Whether it comes only once, and without hours of its own: then it waits until somebody wants it.</summary>
        public bool isOnce => occasion == Occasion.Welcome && hours == 0;

        /// <summary>Whether it comes again and again. So it waits where people look for it, and opens no window.</summary>
        public bool isUsual => occasion is Occasion.Daily or Occasion.Weekly or Occasion.Baking;
    }

    public sealed class Step
    {
        /// <summary>The part of the game in which its things are of use. Whoever hasn't come there goes on to the step after it.</summary>
        public FeatureId? feature;
        public required Price price;

        /// <summary>What the player can choose from.</summary>
        [NeverNone] public required Reward[] rewards;

        /// <summary>How many of the rewards come for the price.</summary>
        public int choices = 1;

        /// <summary>For <see cref="Occasion.BetterGear"/>: how many shards come along, of the rarity of that piece.</summary>
        public int shards;

        /// <summary>For <see cref="Occasion.FeastEnd"/>: how many steps of the event's road come along.</summary>
        public int roadSteps;

        /// <summary>Where a single reward comes for the price: points for an event that runs, in hundredths of its road.</summary>
        public int roadPercent;

        /// <summary>What all rewards cost at once, if they can be had so, too. Not where several come for the price.</summary>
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

        /// <summary>An event that has boosters. It also lies where people choose theirs.</summary>
        Baking,

        /// <summary>The last week of a season.</summary>
        SeasonEnd,

        /// <summary>The first week of a season: something of the last one that nobody can win any more.</summary>
        SeasonMissed,
        Weekend,
        Weekly,
        Daily,
    }
}
