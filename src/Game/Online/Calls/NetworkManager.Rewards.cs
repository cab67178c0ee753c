using VL2.ServerApi;

namespace VL2.Online;

// Calls about small gifts, such as those for new players and those from the player's mine.
public sealed partial class NetworkManager
{
    /// <summary>Confirms that the player has seen this news. The server repeats news until it is confirmed.</summary>
    public static void ConfirmNews(IEnumerable<OwnNewsTO> seen)
    {
        int[] ids = [.. seen.Select(news => news.newsId).Where(id => id > 0)];
        if (ids.Length > 0) Call(Calls.Rewards.ConfirmNews, new SeenNewsTO { ids = ids }, null);
    }

    public static void GetMinesData(Action<ResponseData<MinesTO>>? callback = null)
        => Call(Calls.Rewards.GetMines, callback);

    public static void ClaimMinesReward(int mineId, Action<ResponseData<MineClaimResponseTO>>? callback = null)
        => Call(Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = mineId }, callback);

    /// <summary>Claims a small bonus. Despite the method's name, the player doesn't have to watch an ad.</summary>
    public static void OnVideoAdFinished(int code, Action<ResponseData<AdVideoResponseTO>>? callback = null, long subCode = 0,
        string? viewSource = null)
        => Call(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = code, idx = subCode, viewSource = viewSource, nv = true }, callback);

    public static void TakePlacementReward(string productName, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Call(Calls.Rewards.TakePlacement,
            new ChallengesTO.RewardPlacementRequestTO { placementName = productName }, callback);

    public static void GetDailyBonusReward(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Rewards.TakeDailyBonus, callback);
}
