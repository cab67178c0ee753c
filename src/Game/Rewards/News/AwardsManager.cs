using System.Collections;
using Stage.Windows;
using VL2.Accounts;
using VL2.Heroes;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Rewards;

/// <summary>
/// Tells players of new levels: what they have brought, and who has joined with them. The end window of a match only counts up experience,
/// since many play again at once; this news waits for the main menu.
/// </summary>
public sealed class AwardsManager : BaseManager<AwardsManager>
{
    private readonly List<CurrencyTO> rewards = [];
    private int levels;

    private static LocalProfile profile => SocialUtils.GetActive().GetLocalProfile(0);

    /// <summary>It runs again when the server has been away.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        profile.RemoveCallback(LevelUpDropsChanged, OnLevelUpDropsChanged);
        profile.AddCallback(LevelUpDropsChanged, OnLevelUpDropsChanged);
        OnLevelUpDropsChanged(profile);
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        profile.RemoveCallback(LevelUpDropsChanged, OnLevelUpDropsChanged);
        base.OnDestroy();
    }

    /// <summary>Several levels, also of several matches, are one piece of news. Counters climb when the player has been told of it.</summary>
    private void OnLevelUpDropsChanged(UserProfile player)
    {
        if (profile.levelUpCargo.Count == 0) return;
        if (levels == 0) PopupQueue.Add(PopupQueue.Urgency.Reward, ShowNewLevelScreen);
        levels += profile.levelUpCargo.Count;
        foreach (var money in profile.levelUpCargo.SelectMany(drop => new CostResources(drop.gold, drop.gems, drop.runes).ToCurrencies()))
        {
            rewards.Add(money);
            Counters.Keep(CraftManager.GetCounter(money), money.count);
        }
        profile.levelUpCargo.Clear();
    }

    private void ShowNewLevelScreen()
    {
        var reward = new CostResources(rewards).ToCurrencies();
        var heroes = TakeNewHeroes();
        var before = profile.level - levels;
        rewards.Clear();
        levels = 0;
        NewLevelScreen? screen = null;
        screen = WindowSystem.Show<NewLevelScreen>(
            screen => screen.OnParametersPass(before, profile.level, reward, heroes.Select(hero => HeroesManager.GetInfo(hero)).FirstOrDefault()),
            _ => ChestsManager.OpenChestCustom([new() { heroes = heroes }], callback: () => Give(reward, screen?.Get<GainsComponent>())));
    }

    private static void Give(CurrencyTO[] reward, WindowComponent? source)
    {
        foreach (var money in reward) Counters.Give(CraftManager.GetCounter(money), money.count);
        CraftManager.ShowEffect(reward, source);
    }

    /// <summary>The server tells of them with all else that has come by itself, but they are the best of a new level.</summary>
    private int[] TakeNewHeroes()
    {
        var drops = profile.drops.FindAll(drop => drop.heroes?.Length > 0);
        foreach (var drop in drops) profile.drops.Remove(drop);
        return [.. drops.SelectMany(drop => drop.heroes!)];
    }
}
