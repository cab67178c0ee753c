using KX.Content;
using Stage.Input;
using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;
using VL2.ServerApi;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for emotions: the pictures with which players show each other in a match how they feel.</summary>
public sealed class EmotionsTests : IDisposable
{
    private const int Happy = 2;

    private readonly PlayedMatch match = new();
    private readonly List<string> heard = [];

    public EmotionsTests() => Sound.Played += RecordSound;

    public void Dispose() => Sound.Played -= RecordSound;

    private Player enemy => match.battle.players.players[1];

    /// <summary>The number of emotions shown in the players bar and over the main building.</summary>
    private int seen => match.gameplay.hud!.FindAllInChildren<EmotionView>().Concat(match.gameplay.FindAllInChildren<EmotionView>())
        .Count(view => view.isActiveInTree && view.description == "emotion emotion/happy");

    [Fact]
    public void PortraitTooltipExplainsEmotions()
    {
        match.driver.Move(match.driver.Find("portrait").placeOnStage.center);
        match.driver.Run(2);
        Assert.Contains(Localization.Get("Resource|EmotionText"), match.driver.Dump());
    }

    [Fact]
    public void EmotionIsPlayedOnceDespiteRollback()
    {
        var before = match.battle.SaveState();
        enemy.SendEmotion(Happy);
        match.driver.Run(0.5f);
        Assert.Equal(2, seen);
        match.driver.Run(3);
        Assert.Equal(0, seen);
        var after = match.battle.SaveState();
        match.battle.RestoreState(before);
        match.battle.RestoreState(after); // within one frame, as a late command does it
        match.driver.Run(0.5f);
        Assert.Equal(0, seen);
        Assert.Equal(["emotion/happy"], heard);
    }

    [Fact]
    public void HiddenEmotionsSettingStillShowsOwnEmotions()
    {
        UsersManager.instance.settings.showEmotions = false;
        enemy.SendEmotion(Happy);
        match.driver.Run(0.5f);
        Assert.Equal((0, 0), (seen, heard.Count));
        match.me.SendEmotion(Happy);
        match.driver.Run(0.5f);
        Assert.Equal((3, 1), (seen, heard.Count)); // and over the player's own portrait
    }

    [Fact]
    public void ReplayPlaysRecordedEmotions()
    {
        WindowSystem.HideAll(atOnce: true);
        var gameplay = new GameplayComponent(match.gameplay.pictures, MatchFactory.Repeat(match.battle.setup) with { mode = Battle.Mode.Replay });
        gameplay.battle.network.LoadHistoryPackages(ticks: 200, [new(new(30, 1, 0), NetworkGroup.Players, 2, "SendEmotion_RPC", [Happy])]);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        match.driver.Run(8);
        Assert.Equal(["emotion/happy"], heard);
    }

    [Fact]
    public void EmotionMenuClosesOnMapClickWithoutBlockingIt()
    {
        var driver = match.driver;
        driver.Click("portrait");
        driver.Settle();
        Assert.Equal(6, choice.Length);
        match.Click(0); // a press on the map closes it, and still chooses the building
        driver.Settle();
        Assert.Equal((0, 1), (choice.Length, match.selected.Length));

        driver.Click("portrait");
        driver.Settle();
        driver.ClickAt(choice[Happy].placeOnStage.center);
        driver.Settle();
        Assert.Empty(choice);
        driver.Key(Key.Z); // pressed right after the previous emotion
        driver.Run(0.1f);
        Assert.Equal(Happy, match.me.values.lastEmotion);
        driver.Run(3);
        driver.Key(Key.Z);
        driver.Run(0.1f);
        Assert.Equal(0, match.me.values.lastEmotion);
    }

    [Fact]
    public void EmotionMenuShowsEmotionsEquippedByHero()
    {
        const int Thankful = 12;
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)(ProfileRequestMask.Heroes | ProfileRequestMask.Emotions),
            availableEmotions = [Thankful, Happy + 1],
            heroes = [new() { clientId = match.me.heroInfo!.clientId, level = 1, emotions = [Thankful, 0, Happy + 1] }],
        });
        var other = new PlayedMatch();
        other.driver.Click("portrait");
        other.driver.Settle();
        Assert.Equal(["emotion/thankful", "emotion/happy"],
            other.gameplay.hud!.FindAllInChildren<EmotionPreview>()
                .Select(button => $"{button.FindInChildren<EmotionView>()!.description!.Split(' ')[1]}"));
        other.driver.Key(Key.C);
        other.driver.Run(0.1f);
        Assert.Equal(Happy, other.me.values.lastEmotion);
    }

    private EmotionPreview[] choice => [.. match.gameplay.hud!.FindAllInChildren<EmotionPreview>().Where(button => button.isActiveInTree)];

    private void RecordSound(SoundId sound, SoundPlace soundPlace)
    {
        if ($"{sound}".StartsWith("emotion/")) heard.Add($"{sound}");
    }
}
