namespace Server.Economy;

/// <summary>Good opportunities that come by themselves.</summary>
public sealed class Offers : Row
{
    /// <summary>Windows with offers a day. None opens after a defeat.</summary>
    public required int windowsADay;
    public required Offer[] all;

    public sealed class Offer
    {
        public required Occasion occasion;

        /// <summary>With several, every so many levels of a hero.</summary>
        public int heroLevels;
        public required Price price;

        /// <summary>The player chooses one of them.</summary>
        public required Reward[] rewards;
    }

    public enum Occasion
    {
        Welcome,
        HeroLevel,
        Daily,
        Weekly,
    }
}
