/*
 * Plays a battle and checks the menu that Escape opens over it: that it pauses the match, what it
 * shows, and that its exits ask before they act. OpenMenu opens it and makes sure that it is the
 * current window, and Choose also presses an entry and its confirmation. The battle and match
 * members stay with the match that the test began with, while shown looks up the present
 * GameplayScreen at every use, so comparing them tells whether a restart has replaced the match.
 */
using Gameplay.Tests;
using KX.Engine;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.Gallery;
using VL2.Gameplay;
using VL2.Matches;
using VL2.Profiles;

namespace Game.Tests.Matches;

public class PopupMenuScreenTests
{
    private readonly PlayedMatch match = new();

    private Driver driver => match.driver;

    private Battle battle => match.battle;

    private static GameplayComponent shown => WindowSystem.Find<GameplayScreen>()!.gameplay;

    [Theory]
    [InlineData("Continue")]
    [InlineData("back key")]
    [InlineData("beside")]
    public void MatchIsPausedUntilMenuCloses(string how)
    {
        OpenMenu();
        var tick = battle.tick;
        driver.Run(1);
        Assert.Equal(tick, battle.tick);

        // Names other than these two are taken as the text of a button to press.
        if (how == "back key") driver.Key(Key.Escape);
        else if (how == "beside") driver.ClickAt(new(20, 20));
        else driver.Click(how);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<PopupMenuScreen>());
        // One second has run since the menu closed, which is about 30 ticks. Making up for the
        // paused second too would give about 60 and leave the range.
        Assert.InRange(battle.tick, tick + 25, tick + 35); // it continues without catching up
    }

    [Fact]
    public void CountdownIsPausedWhileMenuIsOpen()
    {
        // Puts a countdown in front of the battle, so that there is time left for the menu to
        // hold.
        battle.StartAt(battle.clock.GetTimeToMatchStart(useTimeout: true));
        OpenMenu();
        var left = battle.clock.GetSecondsToStartFloat();
        driver.Run(10);
        // Ten seconds have run, yet the remaining time may differ by no more than a tenth of a
        // second.
        Assert.Equal(left, battle.clock.GetSecondsToStartFloat(), 0.1f);
        driver.Click("Continue");
        driver.Run(left + 0.5f);
        Assert.Equal(Battle.Status.Started, battle.status);
    }

    [Fact]
    public void MenuActionsNeedConfirmation()
    {
        OpenMenu();
        // Makes the test fail if an entry ends the program before its question is confirmed. The
        // event is static and outlives the test, so the handler has to be removed again.
        Application.Quitting += Fail;
        foreach (var entry in new[] { "Restart", "To the maps", "Close the game" })
        {
            driver.Click(entry);
            // Cancelling must lead back to the menu, because the next entry is pressed without
            // opening it anew.
            driver.Click("Cancel");
        }
        Application.Quitting -= Fail;
        driver.Click("Continue");
        driver.Settle();
        // The same match is still shown and the player is alive, so none of the cancelled entries
        // has taken effect.
        Assert.Same(match.gameplay, shown);
        Assert.False(match.me.values.dead);

        static void Fail() => Assert.Fail("The program has ended");
    }

    [Fact]
    public void ThePlayerCanLeaveTheProgram()
    {
        // Counted rather than just noted, so that quitting twice would fail too.
        var quits = 0;
        Application.Quitting += Count;
        OpenMenu();
        driver.Click("Close the game");
        driver.Click("Close the game");
        Application.Quitting -= Count;
        Assert.Equal(1, quits);

        void Count() => quits++;
    }

    [Fact]
    public void TheMenuTellsWhatEachKeyDoes()
    {
        OpenMenu();
        driver.Click("Keys");
        driver.Settle();
        var list = driver.Dump();
        // The expected names come from the key configuration itself, so an action added there must
        // also appear in the list.
        Assert.All(match.gameplay.playerInput!.config.keyboardsItems, item => Assert.Contains($"\"{Localization.Get($"Keys|{item.action}")}\"", list));
        Assert.DoesNotContain("«", list); // no text is missing
    }

    /// <summary>Online matches have decks of their own, and another hero can lead there.</summary>
    [Fact]
    public void KeyListShowsCardsOfCurrentBattle()
    {
        // Picks a hero that isn't in this battle. A list that took its cards from the profile
        // would then differ from the cards in battle.skills.
        SocialUtils.player.SelectHero(HeroesManager.GetItems().First(hero => hero.clientId != match.me.heroInfo!.clientId).clientId);
        OpenMenu();
        driver.Click("Keys");
        driver.Settle();
        string[] keys = ["First card", "Second card", "Third card", "Fourth card"];
        // The position in the array is the slot index: "First card" stands for slot 0 and "Fourth
        // card" for slot 3.
        Assert.Equal(keys.Select((_, slot) => battle.skills.FindItemBySlotIndex(match.me, slot)!.skillInfo!.skillDescription!.iconResource),
            keys.Select(key => driver.Find(key).FindInParents<ButtonComponent>()!.icon.picture));
    }

    /// <summary>Two exits with the same cost would only make players ask for the difference.</summary>
    [Fact]
    public void MenuShowsGoalAndCostOfEachExit()
    {
        OpenMenu();
        var seen = driver.Dump();
        Assert.Contains("Take every building!", seen);
        // Split gives one piece more than there are matches, so two sentences make three pieces,
        // and 3 − 1 = 2.
        Assert.Equal(2, seen.Split("You lose nothing").Length - 1);
        driver.Click("Give up");
        driver.Settle();
        Assert.Contains("The battle is lost then.", driver.Dump()); // no partner is left to continue
    }

    /// <summary>Friends talk while they play, and nothing else in a battle shows that their microphones are open.</summary>
    [Fact]
    public void ACallCanBeEndedFromTheMenu()
    {
        // This scene brings a call with it, so the menu isn't opened through OpenMenu here.
        Scene.Find("screens/menu-call")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        Assert.True(ChatManager.instance.calls.isTalking);
        driver.Click("icon/close");
        Assert.Null(ChatManager.instance.calls.room);
        driver.Settle();
        Assert.DoesNotContain("icon/microphone", driver.Dump());
    }

    [Fact]
    public void LanguageChangeUpdatesMenuAndBattleTexts()
    {
        // Puts a text on the battle's HUD before the switch, so that the test covers texts that
        // already exist and not just new ones.
        match.gameplay.hud!.hints.AddPersistentText("Sight|March");
        OpenMenu();
        Localization.SetLanguage("ru");
        driver.Settle();
        var seen = driver.Dump();
        // Localization.Get is called after the switch and thus gives the new language's texts,
        // while the menu and the hint were made before it.
        Assert.All(new[] { "Sight|March", "Menu|Quit", "Mode|ConquestDetails" }, key => Assert.Contains(Localization.Get(key), seen));
        var names = match.gameplay.hud!.FindAllInChildren<Label>().Select(label => label.text);
        Assert.Contains(Localization.Get("Match|You"), names);
        // The language is static state. Other tests press buttons by their English texts, and so
        // does the line check below.
        Localization.SetLanguage("en");
        driver.Settle();
        Assert.Equal(1, driver.Find("Close the game").FindInChildren<TextComponent>()!.maxLines); // a second line would cover the cost
    }

    [Fact]
    public void ARestartBeginsTheSameMatchAnew()
    {
        // Read before the restart as the upper limit: the new battle must not be further on than
        // the old one was.
        var tick = battle.tick;
        Choose("Restart");
        Assert.NotSame(match.gameplay, shown);
        Assert.Same(battle.setup.mapHeader, shown.battle.setup.mapHeader);
        Assert.InRange(shown.battle.tick, 0, tick);
    }

    /// <summary>In many games this key pauses and resumes the battle.</summary>
    [Fact]
    public void AKeyOpensTheMenuAndClosesItAsEscapeDoes()
    {
        driver.Key(Key.P);
        driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        Assert.Equal(Battle.Status.Paused, battle.status);
        driver.Key(Key.P);
        driver.Settle();
        Assert.Equal((false, Battle.Status.Started), (WindowSystem.IsOpen<PopupMenuScreen>(), battle.status));
    }

    [Fact]
    public void RestartKeyAsksForConfirmation()
    {
        driver.Key(Key.O);
        driver.Settle();
        driver.Click("Cancel");
        driver.Settle();
        Assert.Same(match.gameplay, shown);
        // The question was opened by a key and not from the menu, so cancelling it must lead
        // straight back to the battle.
        Assert.False(WindowSystem.IsOpen<PopupMenuScreen>());
        driver.Key(Key.O);
        driver.Settle();
        driver.Click("Restart");
        driver.Settle();
        Assert.NotSame(match.gameplay, shown);
    }

    [Fact]
    public void GiveUpKeyAsksForConfirmation()
    {
        driver.Key(Key.L);
        driver.Settle();
        driver.Click("Cancel");
        driver.Settle();
        Assert.False(match.me.values.dead || WindowSystem.IsOpen<PopupMenuScreen>()); // back in the battle
        driver.Key(Key.L);
        driver.Settle();
        driver.Click("Give up");
        driver.Run(0.5f);
        Assert.True(match.me.values.dead);
    }

    [Fact]
    public void ThePlayerCanLeaveTheMatch()
    {
        Choose("To the maps");
        Assert.False(WindowSystem.IsOpen<GameplayScreen>());
    }

    /// <summary>
    /// Call it only while the menu is closed, since Escape also closes an open one and the
    /// assertion would then fail.
    /// </summary>
    private void OpenMenu()
    {
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
    }

    /// <summary>
    /// Starts from a closed menu and expects it closed at the end, so it suits entries that ask for
    /// confirmation and then leave the menu.
    /// </summary>
    private void Choose(string entry)
    {
        OpenMenu();
        driver.Click(entry);
        driver.Click(entry); // the button that confirms it has the same text
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<PopupMenuScreen>());
    }
}
