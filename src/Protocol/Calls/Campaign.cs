namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>The campaign.</summary>
    public static class Campaign
    {
        /// <summary>Whoever fought there has given hundreds of orders.</summary>
        private const int LongestText = 512 * 1024;

        public static readonly Call<ModelTO, CampaignSeasonDataTO> GetSeasons = new("v/campaign/seasons") { onlyReads = true };
        public static readonly Call<CampaignGameTO, CampaignResponseTO> Tell = new("v/campaign/game") { longestText = LongestText };

        /// <summary>What was won while the server was away, and what has come since.</summary>
        public static readonly Call<CampaignGamesTO, CampaignResponseTO> TellAll = new("v/campaign/games") { longestText = LongestText };
    }
}
