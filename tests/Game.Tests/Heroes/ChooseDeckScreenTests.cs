using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.UI.Popups;

namespace Game.Tests.Heroes;

public sealed class ChooseDeckScreenTests : NewcomerTest
{
    private const int Marshal = 1, ColdRing = 2;

    /// <summary>Seconds until the small match is there, however slow the machine is.</summary>
    private const float LongestWait = 2.5f;

    private static int[] deck => [.. new PlayerDeck(HeroesManager.GetInfo(Marshal)!).ToChoice().skills!.Select(card => card.clientId)];

    /// <summary>From the first page to the match, and it is still there when the server tells of it again.</summary>
    [Fact]
    public void WhatWasChosenComesAlongIntoTheNextMatch()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Click("deck");
        driver.Click("Cold Ring");
        Assert.DoesNotContain(ColdRing, deck); // the first press only shows it
        Assert.Contains("\"Take it along\"", driver.Dump());
        driver.Click("Cold Ring");
        driver.Run(1);
        Assert.Equal(ColdRing, deck[0]);
        Assert.Contains("\"Comes along\" disabled", driver.Dump());

        driver.Key(Key.Escape);
        driver.Click("All maps");
        driver.Click(WindowSystem.Current!.Get<MapCard>()!);
        driver.Click("Play");
        driver.Settle();
        driver.Key(Key.Enter);
        driver.Settle();
        var match = WindowSystem.Find<GameplayScreen>()!.gameplay;
        Assert.Equal(SkillsManager.GetSkill(ColdRing)!.skill, match.actor!.heroInfo!.skills![0]);
    }

    [Fact]
    public void AGamepadShowsWhatItComesToAndTakesItAlong()
    {
        Open(Marshal);
        driver.Pad(PadButton.Down); // the first press only shows where the selection is
        driver.Pad(PadButton.Down);
        driver.Pad(PadButton.Right);
        var card = Assert.IsType<CardItemComponent>(WindowSystem.Selected);
        Assert.True(card.isChosen);
        driver.Pad(PadButton.South);
        driver.Run(1);
        Assert.Equal(card.card!.clientId, deck[0]);
        driver.Pad(PadButton.RightShoulder);
        Assert.Contains("selector \"Icewright\"", driver.Dump());
    }

    [Fact]
    public void WhoHasntJoinedCanBeLookedAtButNotChanged()
    {
        Open(hero: 3);
        driver.Click("Cold Ring");
        driver.Click("Take it along");
        driver.Run();
        Assert.Contains("Tinker joins you at level 2", driver.Dump());
    }

    [Fact]
    public void WithoutAServerTheDeckStaysAsItIs()
    {
        Open(Marshal);
        OfflineManager.SetOfflineMode(true);
        driver.Click("Cold Ring");
        driver.Click("Take it along");
        driver.Run();
        Assert.True(WindowSystem.IsOpen<NoInternetScreen>());
        Assert.DoesNotContain(ColdRing, deck);
    }

    /// <summary>Nobody pays for a match that they don't see.</summary>
    [Fact]
    public void TheSmallMatchRestsBehindOtherWindowsAndEndsWithThePage()
    {
        var screen = Open(Marshal);
        driver.Run(LongestWait);
        var battle = screen.FindAllDown<GameplayComponent>().Single().battle;
        Assert.Equal(Battle.Status.Started, battle.status);
        var tick = battle.tick;
        driver.Run(1);
        Assert.True(battle.tick > tick);
        driver.Run(60); // nobody does anything
        Assert.Empty(screen.FindAllDown<GameplayComponent>());
        driver.Click("Cold Ring");
        driver.Run(LongestWait);
        battle = screen.FindAllDown<GameplayComponent>().Single().battle;
        var above = WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Common|Ok"))!;
        driver.Settle();
        tick = battle.tick;
        driver.Run(1);
        Assert.Equal(tick, battle.tick);
        above.HideAtOnce();
        screen.Hide();
        driver.Settle();
        Assert.True(screen.IsDestroyed);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void EverythingIsSeenAtOnce(float interfaceScale)
    {
        driver.stage.Resize(driver.pixels, interfaceScale);
        var page = Open(Marshal).FindAllDown<ScrollComponent>().First();
        Assert.True(page.contentSize.y <= page.size.y);
    }

    private ChooseDeckScreen Open(int hero)
    {
        var screen = WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, HeroesManager.GetInfo(hero)!))!;
        driver.Settle();
        return screen;
    }
}
