using Server.People;

namespace Server.Economy;

/// <summary>What campaigns bring beside what every match brings.</summary>
public sealed class Campaign
{
    /// <summary>For each star of a map, and so for each difficulty.</summary>
    public required Star[] stars;

    /// <summary>In each campaign, for all stars there.</summary>
    public required Chest[] chests;

    /// <summary>What else lies in the last chest of a campaign.</summary>
    public required Souvenir[] souvenirs;

    /// <summary>The campaigns that have one.</summary>
    public required Treasure[] treasures;

    /// <summary>The campaigns that aren't open to everybody.</summary>
    public required Gate[] gates;

    /// <summary>For whoever has won all maps of a campaign.</summary>
    public required Honour[] honours;

    /// <param name="campaign">Its number.</param>
    /// <param name="step">From 0.</param>
    public Reward GetChest(int campaign, int step)
        => step == chests.Length - 1 && Array.Find(souvenirs, own => own.campaign == campaign) is { } souvenir
            ? [.. chests[step].reward, souvenir.skin] : chests[step].reward;

    public sealed class Star
    {
        public required int gold;
        public int gems;
    }

    public sealed class Chest
    {
        public required int stars;
        public required Reward reward;
    }

    public sealed class Souvenir
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required Skin skin;
    }

    /// <summary>What lies buried beside the chests of a campaign. Whoever has paid for it gets each part when they reach its chest.</summary>
    public sealed class Treasure
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required Price price;

        /// <summary>One for each chest, in their order.</summary>
        public required Reward[] rewards;
    }

    public sealed class Honour
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required int difficulty;
        public required Trophy trophy;
    }

    /// <summary>Opens with so many stars of the campaigns before, or for its price.</summary>
    public sealed class Gate
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required int stars;
        public required Price price;
    }
}
