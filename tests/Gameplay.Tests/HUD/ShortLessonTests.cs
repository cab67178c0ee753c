using Game.Tests;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.HUD;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for the lessons of library articles, played by a beginner who only does what the screen says.</summary>
public sealed class ShortLessonTests
{
    /// <summary>How many seconds of the match a lesson may take. Slow readers need two or three times as long.</summary>
    private const float Longest = 75;

    [Theory]
    [InlineData("half")]
    [InlineData("build")]
    [InlineData("forge")]
    [InlineData("cast")]
    [InlineData("morale")]
    [InlineData("together")]
    [InlineData("throne")]
    public void FollowingInstructionsCompletesLesson(string lesson)
    {
        Play(lesson, hasGamepad: false);
        Play(lesson, hasGamepad: true);
    }

    private static void Play(string lesson, bool hasGamepad)
    {
        var beginner = new FingerFollower($"battle/lesson/short/{lesson}", hasGamepad);
        beginner.Play(atMost: Longest);
        Assert.True(beginner.me.values.winner, $"After {beginner.time:0} seconds the screen says: {beginner.sentences[^1]}");
        beginner.driver.Run(6);
        var end = Assert.IsType<LessonEndScreen>(WindowSystem.Current);
        Assert.Contains(end.FindAllInChildren<TextComponent>(), text => text.text == Localization.Get(beginner.battle.mapHeader.description));
    }

    /// <summary>The player sends all units once more, although the lesson has just shown what happens then.</summary>
    [Fact]
    public void TheLessonContinuesAfterARepeatedMistake()
    {
        using var log = new CapturedLog();
        var beginner = new FingerFollower("battle/lesson/short/half");
        while (!beginner.sentences.Contains(Localization.Get("School|Half|Choose"))) beginner.FollowFinger();
        beginner.Send(0, 2);
        beginner.Watch(12);
        Assert.True(WindowSystem.IsOpen<HintsScreen>());
        var told = log.texts.Where(text => text.StartsWith("[Analytics] tutorial_gameplay")).ToArray();
        // each sentence once, not in each frame
        Assert.True(told.Length > 1 && told.Distinct().Count() == told.Length, string.Join('\n', told));
        beginner.Play(atMost: 2 * Longest);
        Assert.True(beginner.me.values.winner);
    }

    /// <summary>The player selects the small village first, although the finger shows only the large one.</summary>
    [Fact]
    public void TheLessonContinuesIfBothVillagesSendUnits()
    {
        var beginner = new FingerFollower("battle/lesson/short/throne");
        beginner.FollowFinger();
        beginner.Watch(1);
        Assert.Equal(Localization.Get("School|Throne|Take"), beginner.sentences[^1]);
        var points = beginner.battle.gameplay.points;
        beginner.me.MoveUnits([points[1], points[0]], points[2], part: 1);
        beginner.Play(atMost: Longest);
        Assert.Equal((true, Localization.Get("School|Throne|Stay")), (beginner.me.values.winner, beginner.sentences[^1]));
    }

    /// <summary>On a slow computer, the drag that closes the text is over within one frame, and therefore before the lesson asks for it.</summary>
    [Fact]
    public void TheLessonAcceptsACommandGivenTooEarly()
    {
        var beginner = new FingerFollower("battle/lesson/short/morale");
        while (!beginner.sentences.Contains(Localization.Get("School|Morale|Cake"))) beginner.FollowFinger();
        beginner.Watch(2);
        var (from, to) = (beginner.PlaceOf(0), beginner.PlaceOf(1));
        beginner.driver.SendInSlowFrame(new(InputKind.PointerDown) { position = from }, new(InputKind.PointerMoved) { position = (from + to) / 2 },
            new(InputKind.PointerMoved) { position = to }, new(InputKind.PointerUp) { position = to });
        beginner.Play(atMost: Longest);
        Assert.True(beginner.me.values.winner, $"After {beginner.time:0} seconds the screen says: {beginner.sentences[^1]}");
    }

    /// <summary>The player has just learnt to build by a double click, and the next part of the lesson is about the menu.</summary>
    [Fact]
    public void TheLessonSkipsTheMenuIfThePlayerHasAlreadyBuilt()
    {
        var beginner = new FingerFollower("battle/lesson/short/build");
        while (!beginner.sentences.Contains(Localization.Get("School|Build|Beds"))) beginner.FollowFinger();
        beginner.Watch(2.5f);
        for (var click = 0; click < 2; click++) beginner.driver.ClickAt(beginner.PlaceOf(0));
        beginner.Play(atMost: Longest);
        Assert.True(beginner.me.values.winner, $"After {beginner.time:0} seconds the screen says: {beginner.sentences[^1]}");
    }

    [Fact]
    public void LessonWithoutCastingIsLostAndCanBeRestarted()
    {
        var beginner = new FingerFollower("battle/lesson/short/cast");
        while (!beginner.sentences.Contains(Localization.Get("Lesson|Cast"))) beginner.FollowFinger();
        for (var seconds = 0; seconds < 400 && !beginner.battle.isOver; seconds += 5) beginner.driver.Run(5, frameTime: 0.1f);
        beginner.driver.Run(6);
        beginner.driver.Click("Play again");
        beginner.driver.Run(3);
        Assert.Equal((true, beginner.battle.mapHeader), (WindowSystem.Find<GameplayScreen>()!.gameplay.battle is { isOver: false } next
            && next != beginner.battle, WindowSystem.Find<GameplayScreen>()!.gameplay.battle.mapHeader));
    }
}
