using VL2.Database;
using VL2.ServerApi;

namespace VL2.Online;

// Calls about the campaign.
public sealed partial class NetworkManager
{
    public static void GetCampaignSeasonData(Action<ResponseData<CampaignSeasonDataTO>>? callback = null)
        => Call(Calls.Campaign.GetSeasons, callback);

    public static void SetCampaignProgress(CampaignGameTO game,
        Action<ResponseData<CampaignResponseTO>>? callback = null)
        => Call(Calls.Campaign.ReportBattle, game, callback);

    /// <summary>Reports several battles in one call, for example victories from a time when the server was unavailable.</summary>
    public static void SetCampaignProgress(CampaignGameTO[] games, Action<ResponseData<CampaignResponseTO>>? callback = null)
        => Call(Calls.Campaign.ReportBattles, new CampaignGamesTO { items = games, exact = RulesHash.Current }, callback);
}
