using VL2.Database;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Special offers that players get on certain occasions.</summary>
public sealed class Offers
{
    /// <summary>After a player has seen this many offers in a day, the server lets no further ones open by themselves.</summary>
    public required int windowsADay;

    /// <summary>How many matches a player must have played before the server lets an offer open by itself.</summary>
    public required int matchesBefore;

    /// <summary>All offers, in the order in which they are shown.</summary>
    public required Offer[] all;

    public sealed class Offer
    {
        /// <summary>The number of the offer in players' documents, and of its poster in the game.</summary>
        public required int number;
        public required Occasion occasion;

        /// <summary>For <see cref="Occasion.HeroLevel"/>: the number of levels after which the offer returns.</summary>
        public int heroLevels;

        /// <summary>For <see cref="Occasion.BetterGear"/>: the minimum rarity of the piece.</summary>
        public HeroInventoryItemRarity rarity;

        /// <summary>How many hours the offer stays once the player has seen it; 0 for no such limit.</summary>
        public int hours;

        /// <summary>The steps of the offer, which are bought one after the other.</summary>
        [NotEmpty] public required Step[] steps;

        /// <summary>Whether the offer comes only once, and stays until the player buys it.</summary>
        public bool isOnce => occasion == Occasion.Welcome && hours == 0;

        /// <summary>Whether players also find the offer at the event to which it belongs, and not only at the market.</summary>
        public bool isAtEvent => occasion is Occasion.FeastEnd or Occasion.Baking;

        /// <summary>Whether the offer is only listed among the offers, and opens no window.</summary>
        public bool isUsual => occasion is Occasion.Daily or Occasion.Weekly or Occasion.Baking;
    }

    public sealed class Step
    {
        /// <summary>The feature for which the step's rewards are useful. Players who haven't unlocked it skip this step.</summary>
        public FeatureId? feature;
        public required Price price;

        /// <summary>What the player can choose from.</summary>
        [NotEmpty] public required Reward[] rewards;

        /// <summary>How many of the rewards the player gets for the price.</summary>
        public int choices = 1;

        /// <summary>For <see cref="Occasion.BetterGear"/>: how many shards of the piece's rarity are included.</summary>
        public int shards;

        /// <summary>For <see cref="Occasion.FeastEnd"/>: how many steps of the event's road are included.</summary>
        public int roadSteps;

        /// <summary>Additional points for a running event, in percent of its road. Ignored unless <see cref="choices"/> is 1.</summary>
        public int roadPercent;

        /// <summary>The price of all rewards together; null if they aren't sold together. Only allowed if <see cref="choices"/> is 1.</summary>
        public Price? together;
    }

    public enum Occasion
    {
        /// <summary>The first day of play.</summary>
        Welcome,

        /// <summary>The player has been away for a week or longer.</summary>
        Return,

        /// <summary>Another hero has joined.</summary>
        NewHero,
        HeroLevel,

        /// <summary>Several pieces were merged into a better one.</summary>
        BetterGear,

        /// <summary>Enough medals have opened the next campaign.</summary>
        NewLand,

        /// <summary>The last days of an event, for players who have reached half of its road, but not the end.</summary>
        FeastEnd,

        /// <summary>An event with boosters.</summary>
        Baking,

        /// <summary>The last week of a season.</summary>
        SeasonEnd,

        /// <summary>The first week of a season, for rewards of the last season that players have missed.</summary>
        SeasonMissed,
        Weekend,
        Weekly,
        Daily,
    }
}
