using Server.People;
using VL2.Database.Values;
using VL2.ServerApi;

namespace Server.Economy;

public sealed class Shop
{
    public required Cards cards;

    /// <summary>What players can buy only once or a few times a day.</summary>
    public required Slot[] daily;

    /// <summary>
    /// What is free and returns after some hours. New entries must be added at the end, since players' documents know them by their index.
    /// </summary>
    public required RecurringGift[] returning;

    /// <summary>What is always sold. New packs must be added at the end, since players' documents know them by their index.</summary>
    [NotEmpty] public required Pack[] packs;

    /// <summary>The most gold that one gem buys.</summary>
    public double goldPerGem
        => packs.Where(pack => pack.price.CountOf<Gems>() > 0)
            .Select(pack => (double)pack.reward.CountOf<Gold>() / pack.price.CountOf<Gems>()).DefaultIfEmpty().Max();

    /// <summary>How many gems a piece of gold costs if players buy exactly as much as they lack; 0 if there are only packs.</summary>
    public required float gemsPerGold;

    /// <summary>The price of a piece of gold in percent of <see cref="gemsPerGold"/>, from 10,000 pieces on and from 100,000 on.</summary>
    [Limits(1, 100)] public int[] muchGoldPercent = [];

    /// <summary>The rates for <see cref="MissingGoldPrice"/>.</summary>
    public float[] goldRates => [gemsPerGold, .. muchGoldPercent.Select(percent => gemsPerGold * percent / 100)];

    /// <summary>How many hours of waiting one gem saves. Less time also costs a whole gem.</summary>
    [NotEmpty] public required int hoursPerGem;
    public required Store store;
    public required Frames[] borders;

    /// <summary>The looks that are always sold. Those of past seasons are sold as well.</summary>
    public required Skin[] skins;
    public required Premium premium;
    public required Mine mine;

    /// <summary>
    /// Copies of cards and souls of heroes, which change daily. Each purchase raises the price of that copy or soul until the next day.
    /// </summary>
    public sealed class Cards
    {
        public required int copies;
        [Limits(0, 10_000_000)] public required int copyGold;
        public required int souls;
        [Limits(0, 10_000_000)] public required int soulGold;

        /// <summary>The price for other cards and heroes before the next day.</summary>
        public required Price change;
    }

    public sealed class Slot
    {
        public required Price price;

        /// <summary>The rewards that this slot sells in turn, one each day.</summary>
        [NotEmpty] public required Reward[] rewards;

        /// <summary>How often each player can buy the reward in a day.</summary>
        public int most = 1;
    }

    /// <summary>Something free that returns some hours after the player has taken it.</summary>
    public sealed class RecurringGift
    {
        public required int hours;
        public required Reward reward;
    }

    public sealed class Pack
    {
        /// <summary>The section of the market where it is sold.</summary>
        public required MarketSection place;
        public required Price price;
        public required Reward reward;

        /// <inheritdoc cref="Chests.Chest.roadPercent"/>
        public int roadPercent;
    }

    /// <summary>The prices of passes, heroes, skins and new names.</summary>
    public sealed class Store
    {
        public required Price pass;
        public required Price passWithLevels;
        [Limits(0, 1000)] public required int levelsWithPass;
        public required Price passLevel;

        /// <summary>The price of the pass together with the usual time of premium.</summary>
        public required Price passWithPremium;

        /// <summary>For how many days before a season ends the pass of the next one is sold.</summary>
        public required int nextPassDays;

        /// <summary>The price of the next season's pass for players who have reached the last level of the current one.</summary>
        public required Price nextPassAtEnd;
        public required Price nextPassWithLevelsAtEnd;
        public required Price hero;
        public required Price skin;
        public required Price rankPass;

        /// <summary>The price of another name. The first change is free.</summary>
        public required Price rename;
    }

    /// <summary>Borders for portraits, all for the same price.</summary>
    public sealed class Frames
    {
        public required Price price;
        public required int[] ids;
    }

    public sealed class Premium
    {
        public required Price price;
        [NotEmpty] public required int days;

        /// <summary>How many days of premium the longer offer brings; 0 if there is none.</summary>
        public int longDays;
        public Price longPrice = [];

        /// <summary>How many days of premium each player can have for free, once.</summary>
        public required int freeDays;
        public required float chestGoldFactor;

        /// <summary>How many more quests players with premium have each day.</summary>
        [Limits(0, 100)] public required int dailyQuests;
    }

    /// <summary>A reward at once, and another one on each of the next days of play.</summary>
    public sealed class Mine
    {
        public required Price price;
        public required Reward now;
        [Limits(0, 10_000)] public required int days;
        public required Reward daily;
    }
}
