/*
 * Answers the calls about campaigns. GetSeasons describes them from the server's economy alone,
 * while the other calls act for the player in the context. Both reports end in context.Settle,
 * which gets either one battle or a list, and Open leaves the chests to a MedalRoad made for that
 * call. The chest numbers sent by Show come from MedalRoad.GetNumber and return in Open's request,
 * so both sides must keep the same numbering.
 */
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.CampaignSeasonDataTO;

namespace Server.Endpoints;

/// <summary>The campaigns, their battles, and the chests that their medals open.</summary>
public static class CampaignCalls
{
    public static CampaignSeasonDataTO GetSeasons(GameServer server)
        => new()
        {
            seasons = [.. Conquest.GetAll(server).Select(campaign => Show(server, campaign))],
            goldOfVictory = server.economy.matches.win.gold,
            soulsOfVictory = server.economy.matches.win.souls,
            stars = [.. server.economy.campaign.stars.Select(medal => new StarTO
            {
                things = Cargoes.Of(medal), gold = medal.CountOf<Gold>(), gems = medal.CountOf<Gems>(),
            })],
        };

    /// <summary>Settles a battle that has just ended.</summary>
    public static Task<CampaignResponseTO> ReportBattle(CallContext context, CallOrigin callOrigin, CampaignGameTO game)
    {
        // FindError returns the exception instead of throwing it. Since this method isn't async, a
        // refusal reaches the caller directly, not through the task, and nothing is settled.
        if (CampaignBattleRewards.FindError(context, game.game, game.stars, game.skirmish, game.victories) is { } error) throw error;
        return context.Settle([game], game.exact, callOrigin.address);
    }

    /// <summary>Settles victories that couldn't be reported earlier, and perhaps a battle that has just ended.</summary>
    public static Task<CampaignResponseTO> ReportBattles(CallContext context, CallOrigin callOrigin, CampaignGamesTO request)
        => context.Settle([.. (request.items ?? []).OfType<CampaignGameTO>()], request.exact, callOrigin.address);

    public static OpenCampaignCargoResponseTO Open(CallContext context, CampaignChestTO request)
    {
        if (Conquest.GetAll(context).FirstOrDefault(conquest => conquest.number == request.seasonId) is not { } conquest)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such campaign");
        var road = new MedalRoad(context, conquest);
        // The id All opens chests together; any other id gives a list of one, so drops is a list
        // either way.
        return new() { drops = request.id == CampaignChestTO.All ? road.TakeAll() : [road.Take(request.id)] };
    }

    private static SeasonTO Show(GameServer server, CampaignMapInfo campaign)
    {
        var (economy, number) = (server.economy, campaign.groupId);
        // Gates and treasures are optional: without an entry, the campaign is sent with a null
        // gate and 0 stars to open, or with a null treasure and no paid rewards.
        var gate = Array.Find(economy.campaign.gates, gate => gate.campaign == number);
        var treasure = Array.Find(economy.campaign.treasures, treasure => treasure.campaign == number);
        return new()
        {
            id = number,
            stars = campaign.maxMedals,
            gate = gate == null ? null : new() { id = CampaignAccessShelf.GetId(number), price = gate.price.Show() },
            starsToOpen = gate?.stars ?? 0,
            rewards = Show(economy.campaign.chests.Select((_, step) => economy.campaign.GetChest(number, step)), isTreasure: false),
            paidRewards = Show(treasure?.rewards ?? [], isTreasure: true),
            treasure = treasure == null ? null : new() { id = CampaignTreasureShelf.GetId(number), price = treasure.price.Show() },
        };

        // Free and paid rewards share the medal steps: the third of either list (index 2) needs
        // chests[2].stars. A treasure with more rewards than there are chests would therefore
        // throw here.
        RewardTO[] Show(IEnumerable<Reward> rewards, bool isTreasure) =>
        [
            .. from reward in rewards.Index()
               select new RewardTO
               {
                   id = MedalRoad.GetNumber(reward.Index, isTreasure),
                   stars = economy.campaign.chests[reward.Index].stars,
                   things = Cargoes.PutLastFirst(Cargoes.Of(reward.Item)),
               },
        ];
    }
}
