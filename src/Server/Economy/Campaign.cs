using Server.People;

namespace Server.Economy;

/// <summary>The rewards and the gates of campaigns.</summary>
public sealed class Campaign
{
    /// <summary>The reward for each medal of a map. There is one medal for each difficulty. Souls are for the hero who has won it.</summary>
    public required Reward[] stars;

    /// <summary>The chests that the medals of each campaign open.</summary>
    public required Chest[] chests;

    /// <summary>What some chests contain in addition, but only in one campaign.</summary>
    public required Souvenir[] souvenirs;

    /// <summary>The treasures of campaigns. Not every campaign has one.</summary>
    public required Treasure[] treasures;

    /// <summary>The gates of the campaigns that aren't open from the start.</summary>
    public required Gate[] gates;

    /// <summary>The trophies for winning all maps of a campaign.</summary>
    public required CampaignTrophy[] honours;

    /// <summary>The content of a chest of a campaign.</summary>
    /// <param name="campaign">The number of the campaign.</param>
    /// <param name="step">The index of the chest, from 0.</param>
    public Reward GetChest(int campaign, int step)
        => [.. chests[step].reward, .. souvenirs.Where(own => own.campaign == campaign && FindStep(own) == step).SelectMany(own => own.things)];

    /// <summary>The index of the chest with this souvenir: the first one that needs at least as many medals, or else the last one.</summary>
    public int FindStep(Souvenir souvenir) => Math.Min(chests.Count(chest => chest.stars < souvenir.stars), chests.Length - 1);

    public sealed class Chest
    {
        public required int stars;
        public required Reward reward;
    }

    public sealed class Souvenir
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;

        /// <summary>The number of medals for which players get it; if it is missing, it is in the last chest.</summary>
        public int stars = int.MaxValue;
        public Skin? skin;
        public Hero? hero;

        public IEnumerable<Belonging> things => new Belonging?[] { skin, hero }.OfType<Belonging>();
    }

    /// <summary>
    /// Additional rewards beside the chests of a campaign. Players who have paid for them can take each reward as soon as they have enough medals for
    /// its chest.
    /// </summary>
    public sealed class Treasure
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required Price price;

        /// <summary>The additional reward for each chest, in the order of the chests.</summary>
        public required Reward[] rewards;
    }

    public sealed class CampaignTrophy
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required int difficulty;
        public required Trophy trophy;
    }

    /// <summary>The gate of a campaign. It opens for players who have enough medals from earlier campaigns, or who pay its price.</summary>
    public sealed class Gate
    {
        /// <summary>The number of the campaign.</summary>
        public required int campaign;
        public required int stars;
        public required Price price;
    }
}
