using Game.Tests;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.HUD;

namespace Gameplay.Tests.HUD;

public class CountdownTests
{
    private readonly Driver driver = new();

    [Fact]
    public void GoalIsShownDuringStartCountdown()
    {
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.Load());
        driver.Run(0.1f);
        Assert.True(Shows("Take every building!") && Shows("5") && Shows("12:00"));
        driver.Run(4);
        Assert.True(Shows("1"));
        driver.Run(1);
        Assert.True(Shows("Go!"));
        driver.Run(1.5f);
        Assert.False(Shows("Take every building!") || Shows("Go!"));
    }

    [Fact]
    public void BotFriendRuleStaysReadableAfterMatchStarts()
    {
        VL2.Gallery.Scene.Find("battle/intro/neighbour")!.Open(driver.stage, GameContent.Load());
        driver.Run(7);
        Assert.True(Shows("Your morale never rises above 2 stars.") && !Shows("Go!"));
        driver.Run(6);
        Assert.False(Shows("Your morale never rises above 2 stars."));
    }

    [Fact]
    public void SuddenDeathIsAnnouncedAndItsLastSecondsAreCounted()
    {
        VL2.Gallery.Scene.Find("battle/sudden-death")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        Assert.True(Shows("Sudden death!"));
        driver.Run(10);
        Assert.True(!Shows("Sudden death!") && Shows("8") && Shows("0:08"));
    }

    /// <summary>The match chooses the rule before the wheel turns. Later a button beside the clock explains it.</summary>
    [Fact]
    public void WheelShowsSuddenDeathRuleAndButtonRepeatsIt()
    {
        VL2.Gallery.Scene.Find("battle/sudden-death")!.Open(driver.stage, GameContent.Load());
        driver.Run(7.5f);
        var hud = WindowSystem.Find<HUDScreen>()!;
        var rule = hud.gameplay.battle.suddenDeathModule!.rules!;
        var text = rule.Describe();
        var board = hud.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "MatchStatusPanel");
        var place = board.placeOnStage;
        Assert.True(Shows(Localization.Get(rule.GetTitle())) && Shows(text));
        driver.Run(3); // the wheel is gone, and the rule applies
        Assert.True(Shows(text));
        Assert.Equal(place, board.placeOnStage); // otherwise the cards beside it would move away from the pointer
        driver.Run(6.5f);
        Assert.False(Shows(text));
        hud.Get<SuddenDeathButtonComponent>()!.OnClick();
        driver.Run(0.5f);
        Assert.True(Shows(text));
    }

    [Fact]
    public void SuddenDeathTextStaysInPlaceDuringCountdown()
    {
        VL2.Gallery.Scene.Find("battle/sudden-death")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        var words = WindowSystem.Find<HUDScreen>()!.FindAllInChildren<PanelComponent>()
            .Single(panel => panel.GetType().Name == "AnnouncementComponent");
        var place = words.placeOnStage;
        driver.Run(6.5f);
        Assert.True(Shows("2"));
        Assert.Equal(place.center.x, words.placeOnStage.center.x, 10f);
        Assert.Equal(place.y, words.placeOnStage.y, 10f);
    }

    private bool Shows(string text) => driver.Dump().Contains($"\"{text}\"");
}
