using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Announces new levels of the player, together with their rewards and the heroes who join. New players don't know their level yet, and only see the
/// heroes: first those whom they have had from the start.
/// </summary>
public sealed class AwardsManager() : ProfileObserver<AwardsManager>(CallbackEventType.LevelUpDropsChanged, CallbackEventType.HeroesChanged)
{
    private const string ToldKey = "Awards.Level";

    private readonly List<LevelUpDropTO> news = [];
    private bool isWaiting;

    /// <summary>The last level that was announced; 0 if none is stored yet.</summary>
    private int announcedLevel
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    /// <summary>Queues the announcement of new levels. Several levels are announced together, even from different matches.</summary>
    protected override void Refresh()
    {
        if (announcedLevel == 0) announcedLevel = profile.level - profile.levelUpCargo.Count;
        KeepRewards();
        if (isWaiting || (news.Count == 0 && announcedLevel >= profile.level)) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Credit, ShowNewLevelScreen);
    }

    /// <summary>Excludes the rewards of new levels from the counters until the player has seen the announcement.</summary>
    private void KeepRewards()
    {
        foreach (var money in Sum(profile.levelUpCargo)) Counters.Keep(CraftManager.GetCounter(money), money.count);
        news.AddRange(profile.levelUpCargo);
        profile.levelUpCargo.Clear();
    }

    private void ShowNewLevelScreen()
    {
        var before = int.Min(announcedLevel, profile.level - 1); // announcedLevel may already include the level if its rewards arrive late
        var reward = Sum(news);
        var (heroes, drops) = TakeNewHeroes();
        var introduced = before == 1 && heroes.Length > 0 && profile.isBeginner ? FindHiddenHeroes(heroes) : [];
        OwnNewsTO[] shown = [.. news, .. drops];
        isWaiting = false;
        announcedLevel = profile.level;
        news.Clear();
        if (shown.Length == 0) return;
        NewLevelScreen? screen = null;
        if (!profile.knowsLevel)
        {
            Open();
            return;
        }
        screen = WindowSystem.Show<NewLevelScreen>(
            screen => screen.OnParametersPass(before, profile.level, reward, heroes.Select(hero => HeroesManager.GetInfo(hero)).FirstOrDefault()),
            _ => Open());

        void Open()
        {
            NetworkManager.ConfirmNews(shown);
            var things = drops.SelectMany(drop => drop.slots!).Where(cargo => cargo.hero == null);
            var people = introduced.Concat(heroes).Select(hero => CraftManager.MakeCargo(GiftType.Hero, hero, 1));
            ChestsManager.OpenChestCustom([new() { slots = [.. people, .. things] }], callback: GiveReward);
        }

        void GiveReward() => Give(reward, screen?.Get<GainsComponent>());
    }

    /// <summary>
    /// Returns the ids of the heroes whom the player has had from the start, besides the leader. New players haven't seen them yet, because they
    /// choose among heroes only from now on.
    /// </summary>
    private int[] FindHiddenHeroes(int[] joining)
    {
        int[] seen = [HeroesManager.instance.leader.clientId, .. joining];
        return [.. profile.heroes.Where(hero => hero.CanPlay()).Select(hero => hero.heroId).Except(seen)];
    }

    private static CurrencyTO[] Sum(List<LevelUpDropTO> levels)
        => new CostResources(levels.Sum(level => level.gold), levels.Sum(level => level.gems), levels.Sum(level => level.runes)).ToCurrencies();

    private static void Give(CurrencyTO[] reward, WindowComponent? source)
    {
        foreach (var money in reward) Counters.Give(CraftManager.GetCounter(money), money.count);
        CraftManager.ShowEffect(reward, source);
    }

    /// <summary>Removes the drops that contain heroes from the profile, so that the heroes are shown together with the new level.</summary>
    /// <returns>The ids of the heroes, and the complete drops that contain them, including cards and other rewards.</returns>
    private (int[] heroes, DropItemResponseTO[] drops) TakeNewHeroes()
    {
        var drops = profile.drops.FindAll(drop => drop.slots?.Any(cargo => cargo.hero != null) == true);
        profile.drops.RemoveAll(drops.Contains);
        return ([.. drops.SelectMany(drop => drop.slots!).Select(cargo => cargo.hero?.heroId).OfType<int>()], [.. drops]);
    }
}
