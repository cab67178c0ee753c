using Stage.Windows;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Announces a hero's new rank in the main menu, once the server has sent the levels that the rank allows.</summary>
public sealed class HeroRankNotifier() : ProfileObserver<HeroRankNotifier>(CallbackEventType.HeroRankChanged, CallbackEventType.HeroesChanged)
{
    private readonly HashSet<int> waiting = [];

    protected override void Refresh()
    {
        foreach (var hero in profile.heroes.Where(hero => hero.rank > GetAnnounced(hero) && hero.item.maxLevel > 0 && waiting.Add(hero.heroId)))
            PopupQueue.Add(PopupQueue.Urgency.Reward, () => Announce(hero));
    }

    /// <summary>The hero's last announced rank. Rank 1 counts as announced, because all heroes start with it.</summary>
    private int GetAnnounced(ProfileHero hero) => int.Max(1, (int)profile.binDataRaw.Get(GetKey(hero)));

    private void Announce(ProfileHero hero)
    {
        waiting.Remove(hero.heroId);
        if (hero.rank <= GetAnnounced(hero)) return;
        profile.binDataRaw.Set(GetKey(hero), hero.rank);
        WindowSystem.Show<HeroRankUpScreen>(screen => screen.OnParametersPass(HomeScreen.current!.pictures, hero));
    }

    private static string GetKey(ProfileHero hero) => $"Heroes.Rank.{hero.heroId}";
}
