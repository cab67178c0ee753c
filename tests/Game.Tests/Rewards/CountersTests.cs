using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Features;
using VL2.Gameplay;
using VL2.Menu;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using Key = Stage.Input.Key;

namespace Game.Tests.Rewards;

/// <summary>Tests whether the counters in the main menu are right, with the real server.</summary>
public sealed class CountersTests : NewcomerTest
{
    private readonly Random random = new(1);
    private readonly MainScreen home;

    public CountersTests()
    {
        OpenFromStart();
        home = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
        AwardsManager.instance.InitializeAfterAuth(null);
        WelcomeGiftNotifier.instance.InitializeAfterAuth(null);
        ForgottenRewardsManager.instance.InitializeAfterAuth(null);
        FeaturesManager.Register(auto: false);
        driver.Run(1);
    }

    /// <summary>Matches give rewards, rewards are claimed, windows close too early, and answers get lost.</summary>
    [Fact]
    public void CountersAreRightAfterRandomActionsAndLostAnswers()
    {
        for (var round = 0; round < 10; round++)
        {
            for (var step = 0; step < 25; step++)
            {
                Do(random.Next(12));
                driver.Run((float)random.NextDouble(), frameTime: 0.05f);
            }
            server.losesAnswers = false;
            player.Refresh(ProfileRequestMask.Full);
            ComeHome();
            HomeScreen.current!.Open(HomeScreen.Lore); // this page has its own counters
            driver.Run(2, frameTime: 0.05f);
            foreach (var counter in home.FindAllInChildren<ResourceItemComponent>().Where(counter => counter.isActiveInTree))
                Assert.Equal($"{counter.item.type} {counter.item.balance:#,0}", $"{counter.item.type} {counter.label.text}");
            Assert.False(Counters.areHeld);
        }
    }

    private void Do(int what)
    {
        switch (what)
        {
            case 0:
                server.Change(player.serverUserId, WinMatch);
                player.Refresh(ProfileRequestMask.Full);
                break;
            case 1:
                server.losesAnswers = !server.losesAnswers;
                break;
            case 2:
                HomeScreen.current!.Open(MenuPage.all[random.Next(MenuPage.all.Length)].tabIndex);
                break;
            case 3:
                driver.Key(Key.Escape);
                break;
            case 4:
                WindowSystem.HideAll(keep: home);
                break;
            default:
                PressSomething();
                break;
        }
    }

    private void WinMatch(Person person)
    {
        var all = person.statistic.total.groups.TryGetValue(MatchGroup.All, out var matchTotals) ? matchTotals
            : person.statistic.total.groups[MatchGroup.All] = new();
        (all.games, all.wins) = (all.games + 1, all.wins + 1);
        person.counts = [.. Enumerable.Range(0, PlayerStatistic.KeysCount).Select(key => person.counts.ElementAtOrDefault(key) + random.Next(20))];
        if (random.Next(2) == 0) person.chests.Add((ChestKind)random.Next(11, 16));
        var level = person.GetLevel();
        person.experience += 60;
        person.balance[Currency.Gold] += 15;
        if (person.GetLevel() == level) return;
        person.balance[Currency.Gold] += 100;
        person.balance[Currency.Gems] += 2;
        person.news.levelUps.Add(new() { gold = 100, gems = 2 });
    }

    /// <summary>Presses a random button: in the menu only those for chests and on the pages of quests and tasks.</summary>
    private void PressSomething()
    {
        var isAtPlay = home.menu.selectedIndex == HomeScreen.Play;
        var openChest = Localization.Get("MainMenu|OpenChest");
        ButtonComponent[] buttons =
        [
            .. from button in (WindowSystem.Current == home ? home.menu.page! : (WindowObject)WindowSystem.Current!)
                .FindAllInChildren<ButtonComponent>()
               where WindowSystem.Current != home || !isAtPlay || button.label.text == openChest
               where button.isActiveInTree && WindowInput.FindAt(button.placeOnStage.center)?.FindInParents<ButtonComponent>() == button
               select button,
        ];
        if (buttons.Length > 0) driver.ClickAt(buttons[random.Next(buttons.Length)].placeOnStage.center);
    }

    /// <summary>Closes windows until no more appear, even after further matches, because only a few open each time.</summary>
    private void ComeHome()
    {
        for (var (calm, waited) = (0, 0); calm < 5; calm++)
        {
            Assert.True(waited++ < 200, $"It never ends: {driver.Dump()}");
            driver.Run(0.5f, frameTime: 0.05f);
            if (WindowSystem.Current == home && !WindowSystem.IsOpen<ResourcesEffectScreen>())
            {
                var match = WindowSystem.Show<Match>()!;
                driver.Settle();
                match.Hide();
                driver.Settle();
                continue;
            }
            calm = 0;
            if (WindowSystem.Current != home) driver.Key(Key.Escape);
            if (WindowSystem.Current != home) PressSomething(); // some windows have only one exit
        }
    }

    private sealed class Match : MatchScreen
    {
        public override bool isRunning => true;

        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
