namespace VL2.ServerApi;

/// <summary>The part of the profile with the player's progress.</summary>
public sealed class ClientDataTO : ModelTO
{
    public CampaignTO? campaign;
    public AwardsTO? awards;
    public AchievementsTO? achievements;
    public CollectedStatisticsTO? statistics;

    public sealed class CampaignTO : ModelTO
    {
        /// <summary>How many campaign battles can be won while the server can't be reached.</summary>
        public const int NumbersAhead = 30;

        public ItemTO[]? items;
        public SeasonTO[]? seasons;
        public SkirmishTO[]? skirmishes;

        /// <summary>The highest battle number that the server has recorded.</summary>
        public long lastNumber;

        /// <summary>The numbers that the server has drawn for the next battles.</summary>
        public long[]? numbers;

        public class ItemTO : ModelTO
        {
            public int[]? mapIds;
            public int stars;
        }

        /// <summary>The number of victories over the troublemakers at a place.</summary>
        public sealed class SkirmishTO : ModelTO
        {
            public int id;
            public int victories;
        }

        public sealed class SeasonTO : ModelTO
        {
            public int id;
            public int stars;

            // The rewards that the player hasn't taken yet, including those that they haven't reached.
            public RewardTO[]? rewards;
            public RewardTO[]? paidRewards;

            /// <summary>Whether the player has bought the paid rewards.</summary>
            public bool hasPaid;
        }

        public sealed class RewardTO : ModelTO
        {
            public int id;
            public CargoTO? cargo;
        }
    }

    public sealed class AwardsTO : ModelTO
    {
        public int[]? ids;
    }

    public sealed class AchievementsTO : ModelTO
    {
        public Achievement[]? achievements;

        public sealed class Achievement : ModelTO
        {
            public int achievementId;
        }
    }

    public sealed class CollectedStatisticsTO : ModelTO
    {
        public int experience;
        public float[]? stats;
    }
}
