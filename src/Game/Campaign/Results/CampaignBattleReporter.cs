using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Campaign;

/// <summary>Reports campaign battles to the game server, which returns the rewards.</summary>
internal static class CampaignBattleReporter
{
    /// <summary>An upper limit for the length of a battle's data without its commands.</summary>
    private const int LengthWithoutCommands = 1000;

    private static LocalProfile profile => SocialUtils.player;

    /// <returns>The end of the match, to which the server's rewards are added later; null if the game is offline.</returns>
    public static MatchEndResponse? Send(Battle battle)
    {
        var campaign = profile.binData.campaign;
        var earlier = campaign.GetItemsForSync();
        var game = Describe(battle);
        if (game.win) campaign.SetCompleted(game);
        if (OfflineManager.IsOfflineMode()) return null;
        var end = new MatchEndResponse(hasBook: false);
        Report([.. earlier, game], response => end.Handle(Join(response)));
        return end;
    }

    /// <summary>
    /// Sends battles to the server in the given order. Earlier victories that the server hasn't received yet must be included, because they may have
    /// unlocked the map of a later battle.
    /// </summary>
    /// <param name="callback">Called with the server's answer to the last request; null if that request has failed.</param>
    public static void Report(CampaignGameTO[] games, Action<CampaignResponseTO?>? callback = null)
    {
        foreach (var old in games.Where(IsOld)) old.commands = null;
        var count = CountNext(games);
        var (first, rest) = (games[..count], games[count..]);
        if (first is [var game] && !IsOld(game)) NetworkManager.SetCampaignProgress(game, HandleAnswer);
        else NetworkManager.SetCampaignProgress(first, HandleAnswer);

        void HandleAnswer(ResponseData<CampaignResponseTO> response)
        {
            var isReceived = response.error?.code is null or ErrorCode.VALIDATION or ErrorCode.NOT_FOUND;
            if (!isReceived)
            {
                callback?.Invoke(response.data);
                return;
            }
            profile.binData.campaign.SetConfirmed(first);
            profile.RaiseCallback(CallbackEventType.BinDataChanged); // updates windows, since the server may have refused a victory
            if (rest.Length > 0)
            {
                Report(rest, callback);
                return;
            }
            callback?.Invoke(response.data);
            profile.fullRefresh.Ask(); // the profile on the server has new random seeds for the next battles
        }
    }

    /// <summary>
    /// Returns how many battles fit into the next call. All battles from before an update go into one separate call, because the server accepts them
    /// only in the first call after the update.
    /// </summary>
    private static int CountNext(CampaignGameTO[] games)
    {
        var areOld = IsOld(games[0]);
        var (count, length) = (0, 0);
        foreach (var game in games.Take(areOld ? ClientDataTO.CampaignTO.NumbersAhead : CampaignGamesTO.MaxGames))
        {
            length += LengthWithoutCommands + (game.commands?.Length ?? 0);
            if (IsOld(game) != areOld || length >= Calls.Campaign.ReportBattles.maxRequestSize) break;
            count++;
        }
        return int.Max(1, count);
    }

    /// <summary>Whether a battle was fought with rules that have changed since, so that it can't be replayed.</summary>
    private static bool IsOld(CampaignGameTO game) => game.exact != RulesHash.Current;

    private static CampaignGameTO Describe(Battle battle)
    {
        var player = battle.players.firstLocalPlayer!;
        var hero = CampaignBattle.FindLocalPlayer(battle.setup).hero;
        return new()
        {
            id = battle.setup.matchingResult.roomId,
            game = battle.mapHeader.mapId,
            stars = (int)battle.setup.matchingParameters.aiComplexity,
            skirmish = battle.setup.matchingParameters.skirmish,
            victories = battle.setup.matchingParameters.skirmishVictories,
            time = battle.tick * Network.Module.ONE_TICK_TIME_MS / 1000,
            win = player.values.winner,
            exact = RulesHash.Current,
            heroId = hero.clientId,
            cards = [.. (hero.skills ?? []).Select(card => card.clientId)],
            talent = hero.talent.clientId,
            gear = hero.gear,
            isHelped = CampaignBattle.Find(battle.setup)?.IsHelped(battle.setup) == true,
            ticks = battle.tick + (battle.advanceTick ? 1 : 0), // a defeat is reported during the tick in which it happens
            commands = Convert.ToBase64String(NetworkPackageRawData.Pack(
                [.. battle.network.playedCommands.Where(command => CommandTable.IsFrom((byte)player.index, command))])),
        };
    }

    /// <summary>Adds the rewards for new medals to the others.</summary>
    private static BattleDropTO Join(CampaignResponseTO? response)
    {
        if (response?.drop is not { } drop) return new();
        CargoTO[] medals = response.medals ?? [GiftKinds.Make(Currency.Gold, response.gold), GiftKinds.Make(Currency.Gems, response.gems)];
        drop.bonus = [.. drop.bonus ?? [], new() { slots = medals }];
        return drop;
    }
}
