using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.HeroLeagues;

/// <summary>Tells players at home how their heroes' week has ended, and hands them the prizes. The prizes wait at the server until then.</summary>
public sealed class LeagueWeekManager() : FollowingManager<LeagueWeekManager>(CallbackEventType.HeroesChanged)
{
    private bool isWaiting;

    private ProfileHero[] ended => [.. profile.heroes.Where(hero => hero is { info: not null, heroLeague.data.previousLeagueInfo: not null })];

    protected override void Refresh()
    {
        if (isWaiting || ended.Length == 0) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    private void Show()
    {
        var heroes = ended;
        isWaiting = heroes.Length > 0; // they can have seen it on another machine
        if (isWaiting) WindowSystem.Show<LeagueWeekScreen>(screen => screen.OnParametersPass(heroes), _ => Take());
    }

    private void Take() => new Claim<DropItemResponseListTO>(source: null)
    {
        request = answer => NetworkManager.GetRewardForSeasonEnd(0, 0, answer),
        drops = data => data.drops,
    }.Start(_ => isWaiting = false);
}
