using Server.People;
using VL2.Database;
using VL2.ServerApi;
using static VL2.ServerApi.CampaignSeasonDataTO;

namespace Server.Endpoints;

/// <summary>The campaigns, the battles there, and the chests that their stars open.</summary>
public static class CampaignCalls
{
    public static CampaignSeasonDataTO GetSeasons(GameServer server)
        => new()
        {
            seasons = [.. Conquest.GetAll(server).Select(campaign => Show(server, campaign))],
            goldOfVictory = server.economy.matches.win.gold,
            stars = [.. server.economy.campaign.stars.Select(star => new StarTO { gold = star.gold, gems = star.gems })],
        };

    /// <summary>A battle that has just ended.</summary>
    public static Task<CampaignResponseTO> Settle(Turn turn, CampaignGameTO game)
        => CampaignSettling.FindFault(turn, game.game, game.stars, game.skirmish, game.victories) is { } fault ? throw fault : turn.Settle([game], game.exact);

    /// <summary>What was won while the server was away, and perhaps a battle that has just ended.</summary>
    public static Task<CampaignResponseTO> SettleAll(Turn turn, CampaignGamesTO request)
        => turn.Settle([.. (request.items ?? []).OfType<CampaignGameTO>()], request.exact);

    public static OpenCampaignCargoResponseTO Open(Turn turn, CampaignChestTO request)
    {
        var (chests, index) = (turn.economy.campaign.chests, request.id - 1);
        if (Conquest.GetAll(turn).FirstOrDefault(conquest => conquest.number == request.seasonId) is not { } conquest || index < 0 || index >= chests.Length)
            throw new Refusal(ErrorCode.NOT_FOUND, "There is no such chest");
        return new()
        {
            drops = [turn.GrantOnce(turn.person.campaign.GetOpened(conquest.number), index, conquest.stars >= chests[index].stars, chests[index].reward)],
        };
    }

    private static SeasonTO Show(GameServer server, CampaignMapInfo campaign)
    {
        var gate = Array.Find(server.economy.campaign.gates, gate => gate.campaign == campaign.groupId);
        return new()
        {
            id = campaign.groupId,
            stars = campaign.mostStars,
            cost = gate == null ? null : new CostTO { currency = gate.price.First().Show().currency },
            fairId = gate == null ? 0 : CampaignShelf.GetId(campaign.groupId),
            starsToOpen = gate?.stars ?? 0,
            rewards = [.. server.economy.campaign.chests.Index().Select(chest => new RewardTO
            {
                id = chest.Index + 1,
                stars = chest.Item.stars,
                cargo = Cargoes.Of(server.economy, chest.Item.reward)[^1],
            })],
            paidRewards = [],
        };
    }
}
