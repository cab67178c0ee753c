/*
 * Lists every league with every group of places, together with the rating range and the rewards.
 * The rows come league by league, and the groups follow the order of the prizes in the rules.
 */
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The leagues of heroes, and the rewards that this player would get for each place.</summary>
public static class LeagueTable
{
    /// <summary>
    /// Takes the player's context instead of the server, because the rewards are worked out for
    /// that player.
    /// </summary>
    public static HeroLeaguesDivisionGroupsTO Get(CallContext context)
    {
        var rules = context.economy.heroLeagues;
        return new HeroLeaguesDivisionGroupsTO
        {
            leaguesInfo =
            [
                .. from league in rules.leagues.Index()
                   from prize in rules.prizes.Index()
                   select new HeroLeaguesDivisionGroupsTO.HeroLeaguesDivisionGroupTO
                   {
                       // A league ends one point below the start of the next, and the last has no
                       // upper end. Starts of 0, 1000 and 2000 give 0 to 999, 1000 to 1999, and
                       // 2000 upwards, so the starts must rise.
                       leagueId = league.Index,
                       groupId = prize.Index,
                       fromPlace = rules.GetFirstPlace(prize.Index),
                       toPlace = prize.Item.place,
                       winStreak = rules.winsToRise,
                       eloFrom = league.Item,
                       eloTo = league.Index + 1 < rules.leagues.Length ? rules.leagues[league.Index + 1] - 1 : int.MaxValue,
                       rewards = Cargoes.Of(context, rules.GetPrize(league.Index, prize.Item)),
                   },
            ],
        };
    }
}
