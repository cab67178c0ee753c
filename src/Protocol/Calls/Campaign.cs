namespace VL2.ServerApi;

public static partial class Calls
{
    public static class Campaign
    {
        /// <summary>Requests are long because they contain the orders that the player has given in the battles.</summary>
        private const int MaxSize = 512 * 1024;

        public static readonly Call<ModelTO, CampaignSeasonDataTO> GetSeasons = new("v/campaign/seasons") { isReadOnly = true };
        public static readonly Call<CampaignGameTO, CampaignResponseTO> ReportBattle = new("v/campaign/game") { maxRequestSize = MaxSize };

        /// <summary>Sends several battles in one call, such as victories from the time when the server couldn't be reached.</summary>
        public static readonly Call<CampaignGamesTO, CampaignResponseTO> ReportBattles = new("v/campaign/games") { maxRequestSize = MaxSize };
    }
}
