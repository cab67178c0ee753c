using Server.People;
using VL2.ServerApi;

namespace Server.Economy;

public sealed class Shop
{
    public required Cards cards;

    /// <summary>The slots of each day.</summary>
    public required Slot[] daily;

    /// <summary>By their order people remember when they had them, so new ones come last.</summary>
    public required Returning[] returning;

    /// <summary>What is always there. By their order people remember what they have bought, so new ones come last.</summary>
    [NeverNone] public required Pack[] packs;

    /// <summary>The most gold that a gem buys.</summary>
    public double goldPerGem => packs.Max(pack => pack.price.CountOf<Gems>() is > 0 and var gems ? (double)pack.reward.CountOf<Gold>() / gems : 0);

    /// <summary>Of exactly as much gold as somebody lacks.</summary>
    public required float gemsPerGold;

    /// <summary>For who doesn't want to wait. It costs a gem for each of these times that has begun.</summary>
    [NeverNone] public required int hoursPerGem;
    public required Store store;
    public required Frames[] borders;

    /// <summary>The looks that are always there. Those of seasons that are over lie beside them.</summary>
    public required Skin[] skins;
    public required Premium premium;
    public required Mine mine;

    /// <summary>Copies and souls, others each day. The price rises by the same amount with each that is bought.</summary>
    public sealed class Cards
    {
        public required int copies;
        public required int copyGold;
        public required int souls;
        public required int soulGold;

        /// <summary>For others at once.</summary>
        public required Price change;
    }

    public sealed class Slot : Row
    {
        public required Price price;

        /// <summary>One of them each day, in turn.</summary>
        [NeverNone] public required Reward[] rewards;
    }

    /// <summary>Free, and there again some hours after somebody has taken it.</summary>
    public sealed class Returning
    {
        public required int hours;
        public required Reward reward;
    }

    public sealed class Pack : Row
    {
        /// <summary>Where it lies at the market.</summary>
        public required ShopPlace place;
        public required Price price;
        public required Reward reward;
    }

    /// <summary>What costs gems.</summary>
    public sealed class Store
    {
        public required Price pass;
        public required Price passWithLevels;
        public required int levelsWithPass;
        public required Price passLevel;

        /// <summary>With as much premium as is sold alone, for less than both.</summary>
        public required Price passWithPremium;

        /// <summary>For so many days before a season ends, the pass of the next one is sold.</summary>
        public required int nextPassDays;

        /// <summary>For those who have reached the last step of this one.</summary>
        public required Price nextPassAtEnd;
        public required Price nextPassWithLevelsAtEnd;
        public required Price hero;
        public required Price skin;
        public required Price rankPass;

        /// <summary>The first time is free.</summary>
        public required Price rename;
    }

    /// <summary>Borders for portraits that cost the same.</summary>
    public sealed class Frames
    {
        public required Price price;
        public required int[] ids;
    }

    public sealed class Premium
    {
        public required Price price;
        public required int days;

        /// <summary>Once for each player.</summary>
        public required int freeDays;
        public required float chestGoldFactor;

        /// <summary>So many more are asked for each day.</summary>
        public required int dailyQuests;
    }

    /// <summary>Gold at once, and more on each of the next days of play.</summary>
    public sealed class Mine
    {
        public required Price price;
        public required Reward now;
        public required int days;
        public required Reward daily;
    }
}
