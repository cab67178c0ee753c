using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Tells players of new levels: what they have brought, and who has joined with them. The end window of a match only counts up experience, since many
/// play again at once; this news waits for the main menu, and if need be for the next start.
/// </summary>
public sealed class AwardsManager() : FollowingManager<AwardsManager>(CallbackEventType.LevelUpDropsChanged, CallbackEventType.HeroesChanged)
{
    private const string ToldKey = "Awards.Level";

    private readonly List<LevelUpDropTO> news = [];
    private bool isWaiting;

    /// <summary>The last level of which the player was told; 0 if they were never told of any.</summary>
    private int toldLevel
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    /// <summary>Waits for a moment to tell of new levels. Several of them, even from different matches, are one piece of news.</summary>
    protected override void Refresh()
    {
        if (toldLevel == 0) toldLevel = profile.level - profile.levelUpCargo.Count;
        KeepRewards();
        if (isWaiting || (news.Count == 0 && toldLevel >= profile.level)) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Credit, ShowNewLevelScreen);
    }

    /// <summary>Holds back what the levels have brought, so that counters climb only when the player was told of it.</summary>
    private void KeepRewards()
    {
        foreach (var money in Sum(profile.levelUpCargo)) Counters.Keep(CraftManager.GetCounter(money), money.count);
        news.AddRange(profile.levelUpCargo);
        profile.levelUpCargo.Clear();
    }

    private void ShowNewLevelScreen()
    {
        var before = int.Min(toldLevel, profile.level - 1); // what a level brings can be known later than the level
        var reward = Sum(news);
        var (heroes, drops) = TakeNewHeroes();
        OwnNewsTO[] told = [.. news, .. drops];
        isWaiting = false;
        toldLevel = profile.level;
        news.Clear();
        if (told.Length == 0) return;
        NewLevelScreen? screen = null;
        screen = WindowSystem.Show<NewLevelScreen>(
            screen => screen.OnParametersPass(before, profile.level, reward, heroes.Select(hero => HeroesManager.GetInfo(hero)).FirstOrDefault()),
            _ => Open());

        void Open()
        {
            NetworkManager.ConfirmNews(told);
            var things = drops.SelectMany(drop => drop.slots!).Where(cargo => cargo.hero == null);
            ChestsManager.OpenChestCustom([new() { slots = [.. heroes.Select(hero => CraftManager.MakeCargo(GiftType.Hero, hero, 1)), .. things] }],
                callback: GiveReward);
        }

        void GiveReward() => Give(reward, screen?.Get<GainsComponent>());
    }

    private static CurrencyTO[] Sum(List<LevelUpDropTO> levels)
        => new CostResources(levels.Sum(level => level.gold), levels.Sum(level => level.gems), levels.Sum(level => level.runes)).ToCurrencies();

    private static void Give(CurrencyTO[] reward, WindowComponent? source)
    {
        foreach (var money in reward) Counters.Give(CraftManager.GetCounter(money), money.count);
        CraftManager.ShowEffect(reward, source);
    }

    /// <summary>
    /// Takes new heroes out of all that has come by itself, since they are the best of a new level. The server tells nothing of heroes who were
    /// invited earlier.
    /// </summary>
    /// <returns>The heroes, and their drops with all else that has come with them, such as their cards.</returns>
    private (int[] heroes, DropItemResponseTO[] drops) TakeNewHeroes()
    {
        var drops = profile.drops.FindAll(drop => drop.slots?.Any(cargo => cargo.hero != null) == true);
        profile.drops.RemoveAll(drops.Contains);
        return ([.. drops.SelectMany(drop => drop.slots!).Select(cargo => cargo.hero?.heroId).OfType<int>()], [.. drops]);
    }
}
