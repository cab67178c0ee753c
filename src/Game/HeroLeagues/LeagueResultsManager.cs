using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.HeroLeagues;

/// <summary>Announces the results of the weekly hero leagues.</summary>
public sealed class LeagueResultsManager() : PrizesManager<LeagueResultsManager>(CallbackEventType.HeroesChanged)
{
    protected override int endCount => ended.Count();

    private IEnumerable<ProfileHero> ended => profile.heroes.Where(hero => hero is { info: not null, heroLeague.data.previousLeagueInfo: not null });

    protected override void Announce(Action<bool> onEnd)
    {
        ProfileHero[] heroes = [.. ended];
        WindowSystem.Show<LeagueResultsScreen>(screen => screen.OnParametersPass(heroes), _ => new Claim<DropItemResponseListTO>(source: null)
        {
            request = callback => NetworkManager.GetRewardForSeasonEnd(0, 0, callback),
            drops = data => data.drops,
        }.Start(onEnd));
    }
}
