/*
 * Checks the list of recorded matches with a battle that has really been played and saved. The
 * constructor clears the replay folder, plays, quits so that the match is stored, and opens the
 * list; the tests then press the entry, filter the list, or change the stored data or its header
 * first. ReplaysManager does its loading and saving in the background, so the steps have to wait
 * for it before they look at the screen. The folder lies at a fixed place in the data folder,
 * which is why it is emptied before a test as well as after it.
 */
using Gameplay.Tests;
using KX.Engine;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Heroes;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Profiles;
using static VL2.Database.RaceInfo;

namespace Game.Tests.Matches.Replays;

public sealed class ReplaysScreenTests : IDisposable
{
    private static readonly string folder = Path.Combine(DataFolder.Path, "Replays");

    private readonly PlayedMatch match = new();

    /// <summary>Plays for ten seconds, leaves, and opens the list.</summary>
    public ReplaysScreenTests()
    {
        ReplaysManager.instance.FinishWork(); // the match of an earlier test may still be being saved
        // Leaves the match played below as the only one, which the tests rely on when they take
        // the single .act file or the first header.
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        match.driver.Run(10);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        match.driver.Settle();
        var matches = ReplaysManager.instance.LoadHeaders();
        WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(match.gameplay.pictures, matches));
        // The screen was given a task that may still be running. Without waiting before Settle, a
        // test could look for entries that aren't there yet.
        matches.Wait();
        match.driver.Settle();
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void AMatchThatWasLeftCanBeWatchedAgainAndLeadsBackToTheList()
    {
        Assert.Contains("\"Undecided\"", match.driver.Dump());
        Press();
        match.driver.Run(3);
        var replay = WindowSystem.Find<GameplayScreen>()!.gameplay.replay!;
        Assert.InRange(replay.length, match.battle.tick - 10, match.battle.tick); // the match went on while its window faded out
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        match.driver.Settle();
        Assert.IsType<ReplaysScreen>(WindowSystem.Current);
    }

    [Fact]
    public void MissingReplayCommandsAreReported()
    {
        // The .act file holds the commands. The header stays, so the match is still listed and can
        // be pressed.
        File.Delete(Directory.GetFiles(folder, "*.act").Single());
        Press();
        match.driver.Settle();
        Assert.Contains("mice", match.driver.Dump());
    }

    [Fact]
    public async Task ReplayWithOtherRulesVersionIsNotPlayed()
    {
        var matches = await ReplaysManager.instance.LoadHeaders();
        // Changes the loaded header in memory, not the file, so the screen has to be shown again
        // with these very objects.
        matches[0].exact = "others";
        WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(match.gameplay.pictures, Task.FromResult(matches)));
        match.driver.Settle();
        Assert.Contains("\"Its rules have changed since\"", match.driver.Dump());
        Press();
        match.driver.Run(3);
        // Three seconds after the press the list is still the current window, so no playback has
        // begun.
        Assert.IsType<ReplaysScreen>(WindowSystem.Current);
    }

    [Theory]
    [InlineData(PlayerColor.Player1)]
    [InlineData(PlayerColor.Player2)]
    public async Task OwnPlayerHasUsualColorInEverySeat(PlayerColor seat)
    {
        // Hides the field: this is the header read from the folder, not the match that was played.
        var match = (await ReplaysManager.instance.LoadHeaders())[0];
        var me = Array.Find(match.players, player => player.isMe)!;
        me.playerInfo.color = seat;
        // The player's own palette comes from the currentPlayer entry and not from the seat's
        // color, so both seats must give the very same object.
        Assert.Same(DatabaseManager.GetSource(database => database.gameplayDatabaseMap.currentPlayer)!.palette, match.GetPalette(me));
    }

    /// <summary>Once a people is chosen, only its own heroes can be chosen.</summary>
    [Fact]
    public void ReplaysCanBeFilteredByRaceAndHero()
    {
        var (driver, hero) = (match.driver, HeroesManager.instance.leader);
        // The recorded match was led by this hero, so it must remain in the list.
        Choose(hero.race!, hero);
        Assert.NotNull(WindowSystem.Current!.FindInChildren<ReplaysItemComponent>(item => item.isActiveInTree));
        // Takes some other people as a whole, with null for the hero, which must leave the list
        // empty.
        Choose(DatabaseManager.GetFilteredFirst<RaceInfo>(race => race != hero.race)!, null);
        Assert.Contains("There are no battles with them here.", driver.Dump());

        void Choose(RaceInfo race, HeroInfo? one)
        {
            driver.Click(WindowSystem.Current!.FindInChildren<ButtonComponent>(button => button.meaning == "HeroFilter|Title")!);
            driver.Settle();
            driver.Click(Localization.Get(race.GetTitle()));
            driver.Settle();
            // Collected after the people was chosen and the screen has settled, so that the
            // portraits are those of the new choice.
            var portraits = WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().ToArray();
            Assert.All(portraits, portrait => Assert.Same(race, portrait.hero.race));
            if (one == null) driver.Click($"All of the {Localization.Get(race.GetTitle())}");
            else driver.Click(portraits.Single(portrait => portrait.hero == one));
            driver.Settle();
        }
    }

    /// <summary>Presses the first battle, and waits until its commands are read.</summary>
    private void Press()
    {
        match.driver.Click(WindowSystem.Current!.FindAllInChildren<ReplaysItemComponent>().First());
        // The headers themselves aren't used. Waiting for this later request makes sure that the
        // commands asked for by the press have been read.
        ReplaysManager.instance.LoadHeaders().Wait();
        match.driver.Run();
    }
}
