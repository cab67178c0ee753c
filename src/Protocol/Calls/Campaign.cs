namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>The campaign and the arena.</summary>
    public static class Campaign
    {
        public static readonly Call<ModelTO, CampaignSeasonDataTO> GetSeasons = new("v/campaign/seasons") { onlyReads = true };
        public static readonly Call<CampaignGameTO, CampaignResponseTO> Tell = new("v/campaign/game");

        /// <summary>What was won while the server was away, and what has come since.</summary>
        public static readonly Call<CampaignGamesTO, CampaignResponseTO> TellAll = new("v/campaign/games");

        public static readonly Call<ModelTO, ArenaTO> GetArena = new("v/arena/get") { onlyReads = true, isPassing = true, waitsFor = "arena" };
    }
}
