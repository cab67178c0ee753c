using Game.Tests;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Summary;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public class GoalTests
{
    [Fact]
    public void GoalHidesAtFirstOrderAndReopensByButton()
    {
        var driver = new Driver();
        var gameplay = Begin(driver, "two");
        var home = gameplay.battle.gameplay.points.Find(point => point.owner == gameplay.actor)!;
        driver.ClickAt(gameplay.camera.WorldToScreen(home.position));
        driver.Run(0.6f);
        Assert.DoesNotContain("Take every building!", driver.Dump());
        var goal = gameplay.hud!.FindAllInChildren<ButtonComponent>()
            .Single(button => button.icon.picture == "icon/sword" && button.parent?.parent is PanelComponent);
        driver.Click(goal);
        driver.Run(1);
        Assert.Contains("Take every building!", driver.Dump());
        driver.Click(goal);
        driver.Settle();
        Assert.DoesNotContain("Take every building!", driver.Dump());
    }

    [Fact]
    public void GoalIsHiddenDuringExplanation()
    {
        var driver = new Driver();
        VL2.Gallery.Scene.Find("battle/lesson/hint")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.DoesNotContain("Take every building!", driver.Dump());
        driver.Click("I see");
        driver.Run(0.5f);
        Assert.Contains("Take every building!", driver.Dump());
    }

    [Theory]
    [InlineData("night-watch", "Hold out until all armies have come, and drive them out!", "0 / 12")]
    [InlineData("harvest-moon", "Own the most buildings when", "Above: the seconds left")]
    [InlineData("the-king-moves-out", "Sit on the king's throne for 30 seconds, and then follow the signposts!", "Above: how many seconds")]
    [InlineData("feast-day", "Take every building!", "Feast of")]
    public void EachMapShowsItsOwnGoal(string scene, string goal, string more)
    {
        var driver = new Driver();
        Begin(driver, scene);
        Assert.Contains(goal, driver.Dump().Replace('\u00a0', ' ')); // non-breaking spaces keep the words of a link together
        Assert.Contains(more, driver.Dump());
    }

    /// <summary>There, the task changes, even while the player reads the goal. No line beside the goal repeats it.</summary>
    [Theory]
    [InlineData("maps/the-king-moves-out", 0, "Sit on the king's throne for 30 seconds, and then follow the signposts!")]
    [InlineData("maps/the-king-moves-out", 2, "Take the buildings with a signpost!")]
    [InlineData("maps/the-king-moves-out", 9, "The road goes on! Send your soldiers to the signpost")]
    [InlineData("maps/the-king-moves-out", 11, "Drive all enemies out of this land!")]
    [InlineData("maps/valley/long-road", 18, "Take every building!")]
    public void GoalOfMultiscreenMapShowsCurrentTask(string map, int step, string task)
    {
        var match = PlayedMatch.On(map);
        match.driver.Run(6); // the goal has disappeared by itself
        match.driver.Click(match.gameplay.hud!.FindAllInChildren<ButtonComponent>().Single(button => button.meaning == "Sign|Goal"));
        match.battle.environment.scroller.values = new() { step = step };
        match.driver.Run(0.5f);
        var goal = match.gameplay.hud!.FindInChildren<VL2.Gameplay.HUD.GoalComponent>()!;
        Assert.StartsWith(task, goal.FindInChildren<TextComponent>()!.text.Replace('\u00a0', ' '));
        Assert.Single(match.driver.Dump().Replace('\u00a0', ' ').Split('\n'), line => line.Contains(task));
    }

    /// <summary>Soldiers who are sent too late are left behind.</summary>
    [Fact]
    public void CountdownAnnouncesNextPartOfMultiscreenMap()
    {
        var match = PlayedMatch.On("maps/valley/long-road");
        match.driver.Run(6); // the goal has disappeared by itself
        foreach (var goal in match.battle.environment.scroller.goals) match.points[goal].SetOwner(match.me);
        match.driver.Run(0.5f);
        Assert.Contains("goes on in 12\u00a0s", match.driver.Dump());
        Assert.Contains("run ahead by themselves", match.driver.Dump());
        match.driver.Run(4);
        Assert.Contains("goes on in 8\u00a0s", match.driver.Dump());
    }

    /// <summary>In these scenes the goal, notices and the text checked here appear at the same time.</summary>
    [Theory]
    [InlineData("battle/gorvak-lullaby", 960, 540, 1.6f, "Hush.")]
    [InlineData("battle/sudden-death/rule", 960, 540, 1.6f, "10")]
    [InlineData("battle/sudden-death/rule", 1280, 720, 1, "10")]
    public void PanelsDontCoverAnnouncementsOrCountdowns(string scene, int width, int height, float scale, string said)
    {
        var driver = new Driver(width, height, scale);
        VL2.Gallery.Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        var gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        var words = FindAll<TextComponent>().First(text => text.text.StartsWith(said, StringComparison.Ordinal));
        Assert.DoesNotContain(FindAll<PanelComponent>(), board => !board.FindAllInChildren<TextComponent>().Contains(words)
            && board.placeOnStage.Overlaps(words.placeOnStage));

        IEnumerable<T> FindAll<T>() where T : WindowComponent
            => gameplay.FindAllInChildren<T>().Concat(gameplay.hud!.FindAllInChildren<T>())
                .Where(one => one is { isActiveInTree: true, isVisible: true });
    }

    /// <summary>A map with its own way to win needs its own description of the goal, whatever rules it is played by.</summary>
    [Fact]
    public void EachMapKeepsItsGoalInAllWinModes()
    {
        DatabaseManager.LoadIfNeeded();
        Assert.All(DatabaseManager.GetFiltered<MapHeader>(), map
            => Assert.All(WinModeInfo.FindAll(map), rules => Assert.Equal((map.name, map.goal), (map.name, rules.goal))));
    }

    private static GameplayComponent Begin(Driver driver, string scene)
    {
        VL2.Gallery.Scene.Find($"battle/intro/{scene}")!.Open(driver.stage, GameContent.Load());
        driver.Run(1);
        return WindowSystem.Find<GameplayScreen>()!.gameplay;
    }
}
