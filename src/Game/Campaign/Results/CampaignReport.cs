using VL2.Accounts;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Campaign;

/// <summary>Tells the game server how a battle of the campaign has ended, and hears what it has brought.</summary>
internal static class CampaignReport
{
    private static LocalProfile profile => SocialUtils.player;

    /// <returns>None while the server is away. Victories wait for it; a defeat takes nothing and is forgotten.</returns>
    public static MatchEnd? Send(Battle battle)
    {
        var (game, campaign) = (Describe(battle), profile.binData.campaign);
        var earlier = campaign.GetItemsForSync();
        if (game.win) campaign.SetCompleted(game);
        if (OfflineManager.IsOfflineMode()) return null;
        CampaignGameTO[] games = [.. earlier, game];
        var end = new MatchEnd(hasBook: false);
        Tell(games, answer =>
        {
            if (answer.error?.code is null or ErrorCode.VALIDATION or ErrorCode.NOT_FOUND) campaign.SetConfirmed(games);
            end.Hear(Join(answer.data));
        });
        return end;
    }

    /// <summary>Victories that still wait may have opened the way to this battle, so the server has to hear of them, too.</summary>
    private static void Tell(CampaignGameTO[] games, Action<ResponseData<CampaignResponseTO>> answer)
    {
        if (games is [var game]) NetworkManager.SetCampaignProgress(game, answer);
        else NetworkManager.SetCampaignProgress(games, answer);
    }

    private static CampaignGameTO Describe(Battle battle)
    {
        var player = battle.players.firstLocalPlayer!;
        return new()
        {
            id = battle.setup.matchingResult.roomId,
            game = battle.mapHeader.mapId,
            stars = (int)battle.setup.matchingParameters.aiComplexity,
            time = battle.tick * VL2.Gameplay.Modules.Network.Module.ONE_TICK_TIME_MS / 1000,
            heroId = player.heroInfo?.clientId ?? 0,
            win = player.values.winner,
            status = (int)(player.values.winner ? DefeatStatus.None : player.status.defeatStatus is DefeatStatus.None ? DefeatStatus.Surrender : player.status.defeatStatus),
            values = [.. Enumerable.Range(0, PlayerStatistic.KeysCount).Select(key => player.stats.Get((PlayerStatistic.Key)key))],
        };
    }

    /// <summary>What new stars bring is counted up with the rest.</summary>
    private static BattleDropTO Join(CampaignResponseTO? answer)
    {
        if (answer?.drop is not { } drop) return new();
        if (answer.gold + answer.gems > 0)
            drop.bonus = [.. drop.bonus ?? [], new() { slots = [GiftTable.Make(Currency.Gold, answer.gold), GiftTable.Make(Currency.Gems, answer.gems)] }];
        return drop;
    }
}
