using Game.Tests.Online;
using Server.Economy;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace Game.Tests.Matches;

public sealed class EventBattleTests : NewcomerTest
{
    private const int Number = 900;

    private readonly Start.Feature feature;

    public EventBattleTests()
    {
        var day = 0;
        server.Change(player.serverUserId, person => day = person.today.number);
        feature = server.economy.start.Find(FeatureId.Events)!;
        server.economy.events =
        [
            new Event
            {
                number = Number, name = "Harvest", weeks = [1 + (day - 1) / 7 % 52], weekday = 1 + (day - 1) % 7, days = 3,
                battle = new() { rules = ["dizzy-builders"] },
            },
        ];
    }

    [Fact]
    public void EventBattleStartsWithOnePressAndExplainsItsRules()
    {
        feature.matches = 0;
        accept = server.Accept;
        Open();
        Assert.Contains("Each upgrade makes a building another kind", driver.Dump());
        // shown while the game looks for opponents
        Assert.Equal("Dizzy builders", Localization.Get(MatchRequests.PrepareChallenge(Number).FindKind()));
        driver.Click("Dizzy builders");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        driver.Settle();
        Assert.Equal("rules/upside-down/dizzy-builders",
            Assert.Single(WindowSystem.Find<GameplayScreen>()!.gameplay.battle.setup.FindSpecialRules()).name);
        Assert.Contains("makes a building another kind", driver.Dump());
    }

    [Fact]
    public void ChosenAndBoughtBoostersAreAvailableInBattle()
    {
        const int Whirlwind = 28, Panic = 32;
        feature.matches = 0;
        var running = server.economy.events[0];
        running.boosters = new() { points = 10, slots = 2 };
        server.Change(player.serverUserId, person =>
        {
            person.events = [new() { number = Number, firstDay = person.today.number, boosters = new() { [Whirlwind] = 1 } }];
            person.balance[Currency.Gems] = 3;
            server.economy.boosters.cards = person.today.number % 2 == 0 ? [Whirlwind, Panic] : [Panic, Whirlwind]; // today it is Whirlwind
        });
        ServerTables.instance.boosters.Fetch();
        accept = server.Accept;
        Open();
        driver.Click("Dizzy builders");
        driver.Settle();
        driver.Click("Panic");
        Assert.Contains("Not baked yet", driver.Dump());
        Assert.Contains("Yours: 0 of 3", driver.Dump());
        driver.Click("Bake one");
        driver.Run(2);
        Assert.Equal(0, player.resources.gems);
        var whirlwind = driver.Find("Whirlwind").placeOnStage.center;
        driver.Touch(whirlwind); // on a touchscreen a card can't be viewed without pressing it
        driver.Lift(whirlwind);
        Assert.Contains("Today everybody has one", driver.Dump());
        driver.Click("Play");
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        driver.Settle();
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        foreach (var (place, card) in ((int[])[Panic, Whirlwind]).Index())
            Assert.Equal(SkillsManager.GetSkill(card)!.GetLevelInfo(server.economy.boosters.level)!.clientId,
                gameplay.battle.skills.FindOriginalItem(gameplay.actor!, SkillsModule.FirstBoosterSlot + place)!.skillInfo!.clientId);
        Assert.Contains("Whirlwind", driver.Dump());

        WindowSystem.Show<BoostersSelectionScreen>(page => page.OnParametersPass(pictures, Number));
        driver.Settle();
        Assert.Contains($"\"Whirlwind\" level {server.economy.boosters.level} taken", driver.Dump()); // as the last time
    }

    /// <summary>The waiting time is reported before the player chooses boosters.</summary>
    [Fact]
    public void AWaitingTimeIsShownBeforeTheChoiceOfBoosters()
    {
        feature.matches = 0;
        server.economy.events[0].boosters = new() { points = 10, slots = 2 };
        Open();
        for (var times = 0; times < 3; times++) MultiplayerBreak.Record();
        driver.Click("Dizzy builders");
        driver.Settle();
        Assert.IsType<InfoScreen>(WindowSystem.Current);
    }

    [Fact]
    public void AllEventsThatRunAreListedWithTheirBattles()
    {
        feature.matches = 0;
        var first = server.economy.events[0];
        server.economy.events =
        [
            first,
            new Event
            {
                number = Number + 1, name = "Meadow", weeks = first.weeks, weekday = first.weekday, days = 2, battle = new() { rules = ["wings"] },
            },
        ];
        Open();
        foreach (var battle in (string[])["Dizzy builders", "Borrowed wings"]) Assert.Contains(battle, driver.Dump());
    }

    [Fact]
    public void NewPlayersSeeWhenEventBattlesOpen()
    {
        Open();
        Assert.Contains("Upside down", driver.Dump());
        Assert.Contains($"Battles to go: {feature.matches}", driver.Dump());
    }

    private void Open()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Find<MainScreen>()!.Get<MpRatingButtonsComponent>()!.ChooseMode();
        driver.Settle();
    }
}
