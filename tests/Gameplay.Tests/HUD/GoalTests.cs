using Game.Tests;
using KX;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public class GoalTests
{
    /// <summary>In the first seconds people want to see what they have, while the others march already.</summary>
    [Theory]
    [InlineData("two", 1280)]
    [InlineData("three-wells", 1280)]
    [InlineData("four", 1280)]
    [InlineData("four", 960)]
    [InlineData("gale-crown", 1280)]
    [InlineData("harvest-moon", 960)]
    public void TheGoalHidesNoBuildingAndNoPlayer(string scene, int width)
    {
        var driver = new Driver(width, 720);
        var gameplay = Begin(driver, scene);
        var board = gameplay.hud!.FindAllDown<PanelComponent>().Single(panel => panel.GetType().Name == "GoalBoard");
        Assert.True(board.isVisible);
        Assert.All(gameplay.battle.gameplay.points, point => Assert.False(Cover(board.placeOnStage, Around(gameplay.camera.WorldToScreen(point.position)))));
        Assert.All(gameplay.hud.FindAllDown<TipSourceComponent>().Where(part => part.description?.StartsWith("player ", StringComparison.Ordinal) == true), player => Assert.False(Cover(board.placeOnStage, player.placeOnStage)));
    }

    [Fact]
    public void ItGoesWhenThePlayerBeginsAndComesBackWhenTheyAskForIt()
    {
        var driver = new Driver();
        var gameplay = Begin(driver, "two");
        var home = gameplay.battle.gameplay.points.Find(point => point.owner == gameplay.actor)!;
        driver.ClickAt(gameplay.camera.WorldToScreen(home.position));
        driver.Run(0.6f);
        Assert.DoesNotContain("Take every building!", driver.Dump());
        var goal = gameplay.hud!.FindAllDown<ButtonComponent>().Single(button => button.icon.picture == "icon/sword" && button.parent is PanelComponent);
        driver.Click(goal);
        driver.Run(1);
        Assert.Contains("Take every building!", driver.Dump());
        driver.Click(goal);
        driver.Settle();
        Assert.DoesNotContain("Take every building!", driver.Dump());
    }

    [Theory]
    [InlineData("night-watch", "Hold out until the last army has come!", "0 / 12")]
    [InlineData("harvest-moon", "Own the most buildings when", "Above: the seconds left")]
    [InlineData("feast-day", "Take every building!", "Feast of")]
    public void EachMapSaysWhatItIsAbout(string scene, string goal, string more)
    {
        var driver = new Driver();
        Begin(driver, scene);
        Assert.Contains(goal, driver.Dump().Replace('\u00a0', ' ')); // words that lead somewhere stay together
        Assert.Contains(more, driver.Dump());
    }

    private static GameplayComponent Begin(Driver driver, string scene)
    {
        VL2.Gallery.Scene.Find($"battle/intro/{scene}")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }

    /// <summary>The house and its number, without the air around them.</summary>
    private static Rect Around(Vector2 foot) => new(foot.x - 30, foot.y - 45, 60, 70);

    private static bool Cover(Rect one, Rect other) => one.xMin < other.xMax && other.xMin < one.xMax && one.yMin < other.yMax && other.yMin < one.yMax;
}
