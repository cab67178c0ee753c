using System.Text.RegularExpressions;
using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public sealed class LessonTests
{
    private const int MaxSentences = 8;

    private FingerFollower beginner = new("battle/lesson/send");

    /// <param name="hesitation">How many seconds the beginner needs before each command.</param>
    [Theory]
    [InlineData(2.5f)]
    [InlineData(5)]
    [InlineData(8)]
    public void FollowingTheFingerWinsTheFirstLesson(float hesitation)
    {
        beginner.hesitation = hesitation;
        beginner.Play(atMost: 180);
        Console.WriteLine(
            $"First army after {beginner.firstArmy:0.0} s, victory after {beginner.time:0} s, read: {string.Join(" ", beginner.sentences)}");
        Assert.True(beginner.me.values.winner, $"Nobody has won after {beginner.time:0} seconds");
        Assert.True(beginner.firstArmy < 10, $"The first army went only after {beginner.firstArmy:0.0} seconds");
        Assert.InRange(CountSentences(), 1, MaxSentences);
        Assert.True(CompletedBeginnerTasks.Has(FingerTask.Send));
    }

    /// <summary>Most of the first army is still outside the village that it has captured.</summary>
    [Fact]
    public void FingerStartsAtCapturedVillageNotAtEmptyOne()
    {
        beginner.Watch(2);
        beginner.Send(from: 0, to: 1);
        while (!beginner.sentences.Contains(Localization.Get("Lesson|Grow")) && beginner.time < 30) beginner.Watch(0.5f);
        while (!beginner.driver.Dump().Contains("finger sends") && beginner.time < 40) beginner.Watch(0.1f);
        Assert.Contains("finger sends 1 to", beginner.driver.Dump());
    }

    [Theory]
    [InlineData("battle/lesson/build")]
    [InlineData("battle/lesson/cast")]
    public void FollowingTheFingerCompletesBuildAndCastLessons(string scene)
    {
        beginner = new(scene);
        while (beginner.battle.tutorials.isRunning && beginner.time < 120)
            if (beginner.driver.Dump().Contains("finger")) beginner.FollowFinger();
            else beginner.Watch(0.5f);
        Console.WriteLine($"Lesson over after {beginner.time:0} s, read: {string.Join(" ", beginner.sentences)}");
        Assert.False(beginner.battle.tutorials.isRunning);
        Assert.InRange(beginner.time, 5, 60);
        if (scene.EndsWith("build"))
            Assert.Contains(beginner.battle.gameplay.points, point => point.owner == beginner.me && point.type == PointInfo.Type.Tower);
        else Assert.NotEmpty(beginner.battle.skills.history.all);
        Assert.InRange(CountSentences(), 3, MaxSentences);
        beginner.Watch(0.5f);
        Assert.Matches(@"text ""\d+:\d\d""", beginner.driver.Dump()); // the clock was hidden during the lesson
    }

    /// <summary>The text of a lesson stays until the player has done what it asks for.</summary>
    [Fact]
    public void TheLessonAboutBuildingWaitsForThePlayer()
    {
        beginner = new("battle/lesson/build");
        beginner.Send(from: 0, to: 2);
        beginner.Send(from: 1, to: 3);
        beginner.Watch(20);
        Assert.Equal(4, beginner.battle.gameplay.points.Count(point => point.owner == beginner.me));
        Assert.Equal([Localization.Get("Lesson|Upgrade")], beginner.sentences);
        beginner.FollowFinger();
        beginner.Watch(1);
        Assert.Equal(Localization.Get("Lesson|Larger"), beginner.sentences[^1]);
    }

    /// <summary>Players with only a mouse find the menu button beside the clock.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LessonsOfCustomMapsCantHideTheMenuButton(bool isOfStranger)
    {
        DatabaseManager.LoadIfNeeded();
        var map = DataAsset.Instantiate(DatabaseManager.GetFilteredFirst<MapHeader>(known => known.name == "maps/valley/goose-green")!);
        if (isOfStranger) map.pack = new("", []);
        var match = PlayedMatch.On(map);
        match.driver.Run(1);
        Assert.Equal(InterfaceParts.All, match.battle.tutorials.values.hidden);
        Assert.Equal(isOfStranger, Regex.IsMatch(match.driver.Dump(), @"text ""\d+:\d\d""")); // the clock, beside the menu button
    }

    /// <summary>On a map larger than the screen, a lesson moves the view to another part of it, either at the usual zoom or zoomed out.</summary>
    /// <param name="duration">How long the movement takes.</param>
    /// <param name="reached">How far the view has moved after three seconds.</param>
    [Theory]
    [InlineData(1, 0, 600)]
    [InlineData(0.8f, 1, 576)] // as far as the map reaches
    [InlineData(1, 12, 410)]
    public void CameraScaleStepMovesAndZoomsView(float scale, float duration, int reached)
    {
        DatabaseManager.LoadIfNeeded();
        var map = DataAsset.Instantiate(DatabaseManager.GetFilteredFirst<MapHeader>(known => known.name == "maps/valley/goose-green")!);
        var build = map.mapData!;
        map.mapData = () =>
        {
            var data = build()!;
            var view = new CameraScale { targetPosition = new(600, 0), targetScale = scale, duration = duration };
            TutorialAction[] steps = [view, new Wait { time = 60 }];
            data.tutorial = new() { tutorialChapters = [new() { steps = steps }] };
            return data;
        };
        var match = PlayedMatch.On(map);
        match.driver.Run(3);
        Assert.Equal(scale, match.gameplay.camera.relativeZoom, 0.05f);
        Assert.InRange(match.gameplay.camera.center.x, reached - 10, reached + 10);
    }

    /// <summary>On a touchscreen there is no key for the menu. Its button appears without the rest of its panel.</summary>
    [Fact]
    public void FingersCanPauseALesson()
    {
        beginner.Watch(1);
        Assert.DoesNotMatch(@"text ""\d+:\d\d""", beginner.driver.Dump());
        var pause = beginner.driver.Find("icon/pause").placeOnStage.center;
        beginner.driver.Touch(pause);
        beginner.driver.Lift(pause);
        beginner.driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
    }

    /// <summary>No key sends soldiers. Players who have used the mouse don't need to be told, even if they press a key as well.</summary>
    [Fact]
    public void KeyboardPlayersAreToldToUseTheMouse()
    {
        beginner.driver.Key(Key.Digit1);
        beginner.Watch(1);
        beginner.driver.ClickAt(beginner.PlaceOf(0));
        beginner.driver.Key(Key.Digit1);
        beginner.Watch(1);
        Assert.Equal([Localization.Get("Lesson|SendByMouse"), Localization.Get("Lesson|Send")], beginner.sentences);
    }

    /// <summary>Beginners who have never held a mouse click slowly.</summary>
    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(1.5f, false)]
    public void SlowDoubleClickUpgradesOrAsksForFasterClicks(float pause, bool isEnough)
    {
        beginner = new("battle/lesson/build");
        beginner.Watch(2);
        var home = beginner.battle.gameplay.points.First(point => point.owner == beginner.me);
        beginner.driver.ClickAt(beginner.PlaceOf(home.index));
        beginner.driver.Run(pause);
        beginner.driver.ClickAt(beginner.PlaceOf(home.index));
        Assert.Equal(isEnough, home.upgradeData.upgrading);
        Assert.Equal(!isEnough, beginner.gameplay.hud!.FindAllInChildren<Label>().Any(label => label.text == Localization.Get("Order|Faster")));
    }

    /// <summary>
    /// A click on the growing village, or too slow a double click, selects it. The lesson then asks for the menu of another village.
    /// </summary>
    [Fact]
    public void OpeningTheRequestedMenuSendsNoArmy()
    {
        beginner = new("battle/lesson/build");
        beginner.FollowFinger();
        beginner.driver.ClickAt(beginner.PlaceOf(0));
        while (beginner.sentences[^1] != Localization.Get("Lesson|Tower")) beginner.Watch(1);
        beginner.FollowFinger();
        Assert.Equal((1, false), (beginner.gameplay.playerInput!.pointWithMenu?.index, beginner.battle.units.groups.GetEnumerator().MoveNext()));
    }

    /// <summary>
    /// Players can take their time. Clicks without a meaning change nothing, and a different command than the one shown is just as good.
    /// </summary>
    [Fact]
    public void LessonsAcceptOtherCommands()
    {
        beginner.Watch(90);
        Assert.All(beginner.battle.gameplay.points, point => Assert.Equal(point.index == 0, point.owner == beginner.me));
        for (var i = 0; i < 6; i++) beginner.driver.ClickAt(beginner.PlaceOf(i), button: i % 2);
        beginner.driver.Drag(new(400, 330), new(900, 500));
        Assert.Equal(beginner.sentences.Take(1), [Localization.Get("Lesson|Send")]);
        beginner.Send(from: 0, to: 3);
        beginner.Watch(12);
        Assert.Same(beginner.me, beginner.battle.gameplay.points[3].owner);
        Assert.Contains(Localization.Get("Lesson|Grow"), beginner.sentences);
        beginner.Play(atMost: 300);
        Assert.True(beginner.me.values.winner);
    }

    [Fact]
    public void ShareChosenDuringLessonIsSaved()
    {
        beginner = new("battle/lesson/build");
        beginner.Watch(1);
        beginner.driver.Click("50%");
        Assert.True(beginner.battle.tutorials.isRunning);
        Assert.Equal(0.5f, UsersManager.instance.settings.GetArmyPercent());
    }

    [Theory]
    [InlineData("mouse")]
    [InlineData("key")]
    [InlineData("gamepad")]
    public void SkippedLessonIsReplacedByHints(string how)
    {
        beginner.Watch(2);
        Assert.DoesNotContain("100%", beginner.driver.Dump());
        if (how == "mouse") beginner.driver.Click(Localization.Get("Lesson|Leave"));
        else if (how == "key") beginner.driver.Key(Key.Tab);
        else
        {
            beginner.driver.SwitchToPad();
            beginner.driver.PressPad(PadButton.West);
        }
        beginner.driver.Run(1);
        Assert.DoesNotContain(Localization.Get("Lesson|Leave"), beginner.driver.Dump());
        Assert.DoesNotContain("finger", beginner.driver.Dump());
        Assert.Contains("100%", beginner.driver.Dump());
        beginner.driver.Run(4);
        Assert.Contains(Localization.Get(how == "gamepad" ? "Sight|MarchByPad" : "Sight|March"), beginner.driver.Dump());
    }

    [Fact]
    public void SkippedLessonDoesntStartAgain()
    {
        beginner.Watch(2);
        beginner.driver.Click(Localization.Get("Lesson|Leave"));
        beginner.driver.Run(1);
        beginner = new("battle/lesson/send");
        beginner.Watch(2);
        Assert.False(beginner.battle.tutorials.isRunning);
        Assert.DoesNotContain(Localization.Get("Lesson|Leave"), beginner.driver.Dump());
    }

    /// <summary>Otherwise later matches would explain again and again what the player does anyway.</summary>
    [Fact]
    public void ActionsAfterSkippedLessonCountAsLearned()
    {
        PlayerPrefs.SetInt("Battle.VillageLessons", 2); // nothing is left to explain in this match
        beginner = new("battle/lesson/build");
        beginner.Watch(2);
        beginner.driver.Click(Localization.Get("Lesson|Leave"));
        beginner.Send(from: 1, to: 2);
        beginner.Watch(2);
        for (var i = 0; i < 2; i++) beginner.driver.ClickAt(beginner.PlaceOf(0));
        beginner.Watch(0.5f);
        Assert.True(beginner.battle.gameplay.points[0].upgradeData.upgrading);
        Assert.True(CompletedBeginnerTasks.Has(FingerTask.Upgrade));
    }

    [Fact]
    public void LessonEndsWhenPlayerIsDefeated()
    {
        beginner.Watch(1);
        beginner.battle.gameplay.points[0].SetOwner(beginner.battle.players.players[1]);
        beginner.Watch(3);
        Assert.True(beginner.me.values.dead);
        Assert.DoesNotContain(Localization.Get("Lesson|Leave"), beginner.driver.Dump());
    }

    private int CountSentences() => beginner.sentences.Sum(said => said.Split('.', '!', '?').Length - 1);
}
