using System.Text.RegularExpressions;
using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Matches;
using VL2.Profiles;

namespace Game.Tests.Matches;

/// <summary>Two players on one machine, each with a gamepad. The first one also controls the windows.</summary>
public sealed class LocalPlayersTests
{
    private const int First = 0, Friend = 1;

    private readonly Driver driver = new();
    private readonly Pictures pictures = GameContent.Load();

    public LocalPlayersTests() => HeroesManager.instance.chosen = HeroesManager.GetItems()[0];

    private string[] seats
        => [.. WindowSystem.Current!.FindAllInChildren<SeatComponent>()
            .Select(seat => string.Join(' ', seat.FindAllInChildren<TextComponent>().Where(text => text.isVisible).Select(text => text.text)))];

    private static IEnumerable<string?> windowTexts => WindowSystem.Current!.FindAllInChildren<TextComponent>().Select(text => text.text);

    private int orders => match.battle.network.playedCommands.Count();

    private GameplayComponent match => WindowSystem.Find<GameplayScreen>()!.gameplay;

    [Fact]
    public void GuestCanJoinChooseHeroAndLeave()
    {
        driver.PressPad(PadButton.Down, First);
        OpenMap();
        driver.PressPad(PadButton.North, First); // has a seat already
        Assert.Contains("Marshal You", seats);
        driver.PressPad(PadButton.North, Friend);
        Assert.Equal(["Icewright Player 2", "Marshal Player 1"], seats.Order());
        driver.PressPad(PadButton.Right, Friend);
        Assert.Contains("Tinker Player 2", seats);
        driver.PressPad(PadButton.East, Friend); // the friend leaves, and the page stays open
        driver.Settle();
        Assert.IsType<MapScreen>(WindowSystem.Current);
        Assert.Contains("Marshal You", seats);
    }

    /// <summary>Each player moves only their own marker and confirms only for themselves.</summary>
    [Fact]
    public void MatchStartsWhenAllLocalPlayersHaveConfirmedHeroes()
    {
        driver.PressPad(PadButton.Down, First);
        OpenMap();
        driver.PressPad(PadButton.North, Friend);
        driver.PressPad(PadButton.South, First);
        driver.PressPad(PadButton.South, First); // too early to count
        driver.Settle();
        Assert.Equal(2, Regex.Count(driver.Dump(), "prompts \"Ready!\"")); // one for each gamepad
        var (own, others) = (HeroesManager.instance.chosen, LocalPlayers.guests[0].hero);
        driver.PushStick(new(1, 0), pad: Friend);
        Assert.True(own == HeroesManager.instance.chosen && others != LocalPlayers.guests[0].hero, driver.Dump());
        driver.PressPad(PadButton.Down, First);
        Assert.NotEqual(own, HeroesManager.instance.chosen);
        var (first, friend) = (HeroesManager.instance.chosen, LocalPlayers.guests[0].hero);

        driver.PressPad(PadButton.South, Friend);
        driver.PressPad(PadButton.Left, Friend); // ready players can't move their marker
        driver.PressPad(PadButton.South, Friend);
        driver.PressPad(PadButton.South, First);
        driver.Settle();
        Assert.IsType<HeroSelectionScreen>(WindowSystem.Current); // the friend isn't ready any more
        driver.PressPad(PadButton.South, Friend);
        for (var waited = 0; WindowSystem.Current is not HUDScreen; waited++)
        {
            Assert.True(waited < 10_000, driver.Dump());
            Assert.True(WindowSystem.IsOpen<HeroSelectionScreen>() || WindowSystem.IsOpen<GameplayScreen>()); // otherwise the map would show
            driver.Run();
        }
        Assert.Equal([first, friend], match.playerInputs.Select(playerInput => playerInput.player.heroInfo));
        Assert.Single(WindowSystem.Windows.OfType<GameplayScreen>());
    }

    /// <summary>The others wait for this player, and need to know why.</summary>
    [Fact]
    public void ALostGamepadIsReportedDuringTheChoiceOfHeroes()
    {
        driver.PressPad(PadButton.Down, First);
        OpenMap();
        driver.PressPad(PadButton.North, Friend);
        driver.PressPad(PadButton.South, First);
        driver.Settle();
        foreach (var (change, isLost) in new[] { (InputKind.PadGone, true), (InputKind.PadFound, false) })
        {
            driver.Send(new(change) { pad = Friend });
            driver.Run();
            Assert.Equal(isLost, driver.Dump().Contains(Localization.Get("Sofa|UnpluggedHere")));
        }
    }

    [Fact]
    public void GuestCanPlayWithMouseIfThereIsOneGamepad()
    {
        driver.PressPad(PadButton.Down, First);
        OpenMap();
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        driver.PressPad(PadButton.North, First);
        Assert.Single(LocalPlayers.guests);
        driver.Click("close");
        Assert.Empty(LocalPlayers.guests);
    }

    [Fact]
    public void GamepadUnpluggedEarlierIsNotReportedAsLost()
    {
        driver.PressPad(PadButton.Down, First);
        driver.Send(new(InputKind.PadGone) { pad = First });
        driver.PressPad(PadButton.Down, Friend);
        OpenMap();
        driver.PressPad(PadButton.North, Friend);
        driver.Settle();
        Assert.Single(LocalPlayers.guests);
        Assert.IsType<MapScreen>(WindowSystem.Current);
    }

    [Fact]
    public void MissingGamepadIsExplainedOnMapScreen()
    {
        OpenMap();
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        Assert.True(driver.Dump().Contains("Plug in a gamepad"), driver.Dump());
        driver.PressPad(PadButton.Down, First);
        driver.Run();
        Assert.DoesNotContain("Plug in a gamepad", driver.Dump());
        driver.Send(new(InputKind.PadGone) { pad = First });
        driver.Settle();
        Assert.Contains("Your gamepad is gone", driver.Dump());
    }

    /// <summary>Everyone can control the list of maps, but only the first player can control the page of a map.</summary>
    [Fact]
    public void OpeningAMapDoesntGiveAGuestControlOfItsPage()
    {
        driver.Send(new(InputKind.PadFound) { pad = First });
        LocalPlayers.Join(Pad.Get(Friend));
        driver.PressPad(PadButton.Down, Friend);
        OpenMap();
        Assert.Equal(InputDevice.Mouse, LastInputDevice.current); // otherwise a bar would name buttons that don't control the page
        driver.PressPad(PadButton.East, Friend);
        Assert.Empty(LocalPlayers.guests);
        driver.PressPad(PadButton.North, Friend);
        Assert.Single(LocalPlayers.guests);
    }

    [Theory]
    [InlineData("eight-lanterns", 1, "Only for 1 at one computer")]
    [InlineData("two-fords", 2, "Only for 2 at one computer")]
    [InlineData("market-cross", 3, null)]
    public void MapScreenSaysIfGuestsHaveNoSeat(string map, int guests, string? reason)
    {
        for (var i = 0; i < guests; i++) LocalPlayers.Join(Pad.Get(Friend + i));
        OpenMap(map);
        Assert.Equal(reason != null, driver.Dump().Contains(reason ?? "at one computer"));
        Assert.Equal(map != "eight-lanterns", driver.Dump().Contains("Other hero")); // that map shows nobody's hero
    }

    [Fact]
    public void JoiningFullMapIsRefusedWithReason()
    {
        OpenMap();
        foreach (var pad in new[] { Friend, Friend + 1 })
        {
            driver.Send(new(InputKind.PadFound) { pad = pad });
            Assert.DoesNotContain("at one computer", driver.Dump());
            driver.PressPad(PadButton.North, pad);
        }
        Assert.Contains("Only for 2 at one computer", driver.Dump());
        driver.PressPad(PadButton.East, Friend);
        driver.Run();
        Assert.DoesNotContain("at one computer", driver.Dump()); // there is a free seat again
    }

    /// <summary>
    /// Otherwise they would start the battle or close the page for everyone. The first player may have opened it with the mouse, and can still take
    /// any other gamepad.
    /// </summary>
    [Fact]
    public void AGamepadWithoutASeatDoesntControlThePage()
    {
        const int late = 2;
        OpenMap();
        driver.PressPad(PadButton.North, Friend);
        driver.PressPad(PadButton.North, late);
        Press(PadButton.East, late);
        Press(PadButton.South, late);
        Assert.IsType<MapScreen>(WindowSystem.Current);
        Assert.Equal(InputDevice.Mouse, LastInputDevice.current); // otherwise a bar would name buttons that do nothing
        driver.Click(WindowSystem.Current.GetNavigationDefault()!);
        driver.Settle();
        Press(PadButton.East, late);
        Assert.IsType<HeroSelectionScreen>(WindowSystem.Current);
        Press(PadButton.East, First);
        Assert.IsType<MapScreen>(WindowSystem.Current);

        driver.PressPad(PadButton.East, Friend);
        driver.PressPad(PadButton.East, Friend); // pressed twice in a hurry
        driver.PressPad(PadButton.North, late);
        Assert.Equal(Pad.Get(late), Assert.Single(LocalPlayers.guests).pad);
        driver.Run(1);
        Press(PadButton.East, First);
        Assert.IsNotType<MapScreen>(WindowSystem.Current);

        void Press(PadButton button, int pad)
        {
            driver.PressPad(button, pad);
            driver.Settle();
        }
    }

    /// <summary>There is nobody else whom the player could disturb.</summary>
    [Fact]
    public void ASinglePlayerOnAMapForOneKeepsControlOfThePage()
    {
        driver.PressPad(PadButton.Down, First);
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find("eight-lanterns")));
        driver.Settle();
        driver.PressPad(PadButton.North, First);
        driver.PressPad(PadButton.East, First);
        driver.Settle();
        Assert.IsNotType<MapScreen>(WindowSystem.Current);
    }

    [Fact]
    public void DifficultyIsHiddenWithoutComputerPlayers()
    {
        OpenMap();
        Assert.Contains("How hard", driver.Dump());
        driver.PressPad(PadButton.North, Friend);
        driver.Settle();
        Assert.DoesNotContain("How hard", driver.Dump());
    }

    /// <summary>The bar that names the buttons is only for the player who controls the page. It would shrink the page each time.</summary>
    [Fact]
    public void AFriendsGamepadDoesntMoveThePageOfAMouseUser()
    {
        OpenMap();
        driver.Move(new(5, 5));
        driver.Settle();
        var before = WindowSystem.Current!.size;
        foreach (var button in new[] { PadButton.North, PadButton.Right, PadButton.East, PadButton.North })
        {
            driver.PressPad(button, Friend);
            driver.Run();
            Assert.Equal(before, WindowSystem.Current!.size);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void GuestsAreInSameOrOpposingTeamsAsChosen(bool areApart)
    {
        MatchOptions.areFriendsApart = areApart;
        LocalPlayers.Join(Pad.Get(Friend));
        var map = Find("market-cross");
        var match = MatchRecords.AssignSeats(map, 1, new(), new() { id = LocalPlayerIds.UserId });
        match.mode = Mode.COOP;
        GuestSeats.Assign(map, match, match.connectedPlayers);
        var teams = match.connectedPlayers.Where(player => !player.isBot).Select(player => player.info.team).ToArray();
        Assert.Equal((2, areApart), (teams.Length, teams[0] != teams[1]));
        MatchOptions.areFriendsApart = false;
    }

    [Fact]
    public void LocalPlayersCommandPauseAndWinSeparately()
    {
        Begin();
        var (first, friend) = (match.playerInputs[0], match.playerInputs[1]);
        driver.PushStick(new(1, 0), pad: Friend);
        driver.HoldPad(PadButton.RightTrigger, Friend);
        driver.PressPad(PadButton.South, Friend);
        driver.ReleasePad(PadButton.RightTrigger, Friend);
        driver.Run(0.2f);
        List<Player> marching = [];
        foreach (var group in match.battle.units.groups) marching.Add(group.owner);
        Assert.Equal([friend.player], marching);
        Assert.NotEqual(first.selection.points, friend.selection.points);

        driver.PressPad(PadButton.Start, Friend);
        driver.Settle();
        driver.PressPad(PadButton.South, First); // the menu belongs to the friend
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        Assert.Contains("Player 2", windowTexts);
        driver.Move(new(5, 5)); // the mouse hides the gamepad bar, which enlarges the page
        driver.Click("Give up");
        driver.Settle();
        Assert.Contains("Player 2", windowTexts);
        driver.Click("Cancel");
        driver.Settle();
        driver.HoldPad(PadButton.Down, Friend);
        driver.PressPad(PadButton.East, Friend);
        driver.Settle();
        driver.ReleasePad(PadButton.Down, Friend);
        driver.Run(1);
        Assert.Equal((Battle.Status.Started, null), (match.battle.status, WindowInput.Selected));

        EndBySurrender();
        Assert.Contains("Player 2 wins!", driver.Dump());
        driver.Click("Play again");
        driver.Settle();
        Assert.NotSame(first, match.playerInputs[0]);
        driver.PushStick(new(1, 0), pad: First); // after the mouse
        driver.Run(1);
        Assert.Equal([first.pad, friend.pad], match.playerInputs.Select(playerInput => playerInput.pad));

        EndBySurrender();
        driver.Click("icon/replay");
        driver.Run(5);
        Assert.True(match.isWatched);
    }

    [Fact]
    public void ChangingToAnotherMapKeepsHeroesOfLocalPlayers()
    {
        Begin();
        var (map, heroes) = (match.battle.mapHeader, match.playerInputs.Select(playerInput => playerInput.player.heroInfo).ToArray());
        driver.PressPad(PadButton.Start, First);
        driver.Settle();
        driver.Click("Another map");
        driver.Click("Another map"); // the game asks first
        driver.Settle();
        Assert.NotEqual(map, match.battle.mapHeader);
        Assert.Equal(heroes, match.playerInputs.Select(playerInput => playerInput.player.heroInfo));
    }

    [Fact]
    public void GuestClosesOwnMenuWithOnePressBesideMouseUser()
    {
        Begin();
        driver.Move(new(5, 5));
        driver.PressPad(PadButton.Start, Friend);
        driver.Settle();
        Assert.IsType<PopupMenuScreen>(WindowSystem.Current);
        driver.PressPad(PadButton.South, Friend);
        driver.Settle();
        Assert.IsType<HUDScreen>(WindowSystem.Current);
    }

    [Theory]
    [InlineData(UICorner.Auto, true)]
    [InlineData(UICorner.RightBottom, false)]
    public void PlayerPanelsAreNearHomesUnlessMapSetsCorner(UICorner corner, bool isLeft)
    {
        var seats = Find("two-fords").players!;
        seats[0].uiCorner = corner;
        Begin();
        var player = match.playerInputs.First(playerInput => playerInput.player.info == seats[0].player).player;
        var card = match.battle.skills.FindItemBySlotIndex(player, 0)!.skillInfo!.skillDescription!.title;
        var position = driver.Find(Localization.Get(card)).placeOnStage.center;
        seats[0].uiCorner = UICorner.Auto;
        Assert.Equal(isLeft, position.x < driver.pixels.x / 2);
    }

    [Fact]
    public void AMatchWaitsUntilALostGamepadIsUsedAgain()
    {
        Begin();
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        driver.Settle();
        Assert.Equal(Battle.Status.Paused, match.battle.status);
        Assert.Contains("The gamepad of player 2 is gone", driver.Dump());
        driver.Send(new(InputKind.PadFound) { pad = Friend });
        driver.Run(1);
        Assert.Equal(Battle.Status.Paused, match.battle.status); // the gamepad isn't in use yet
        driver.PressPad(PadButton.South, Friend);
        driver.Settle();
        Assert.IsType<HUDScreen>(WindowSystem.Current);
        Assert.Equal(Battle.Status.Started, match.battle.status);
    }

    [Fact]
    public void SpareGamepadReplacesLostOne()
    {
        const int spare = 2;
        driver.Send(new(InputKind.PadFound) { pad = spare });
        Begin();
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        driver.Settle();
        driver.PressPad(PadButton.South, spare);
        driver.Settle();
        Assert.Equal((Battle.Status.Started, true), (match.battle.status, WindowSystem.Current is HUDScreen));
        driver.HoldPad(PadButton.RightTrigger, spare);
        Assert.Equal([false, true], match.playerInputs.Select(playerInput => playerInput.pad.IsDown(PadButton.RightTrigger)));
    }

    /// <summary>The first player can take it after losing their own gamepad. Even then, its first press gives no command.</summary>
    [Fact]
    public void AGamepadWithoutASeatGivesNoCommands()
    {
        const int spare = 2;
        Begin();
        driver.PressPad(PadButton.Start, spare);
        Press(PadButton.North);
        Assert.Equal((0, true), (orders, WindowSystem.Current is HUDScreen));

        driver.Move(new(5, 5));
        driver.Send(new(InputKind.PadGone) { pad = First });
        Press(PadButton.North); // too soon after the mouse was used
        Assert.Equal((0, InputDevice.Mouse), (orders, match.playerInputs[0].device));
        driver.Run(1);
        Press(PadButton.North);
        Assert.Equal((0, InputDevice.Gamepad), (orders, match.playerInputs[0].device));
        Press(PadButton.North);
        Assert.Equal(1, orders);

        void Press(PadButton button)
        {
            driver.PressPad(button, spare);
            driver.Run(1);
        }
    }

    [Fact]
    public void GamepadLostDuringLoadingIsReported()
    {
        Begin(whileLoading: () => driver.Send(new(InputKind.PadGone) { pad = Friend }));
        Assert.Contains("The gamepad of player 2 is gone", driver.Dump());
    }

    /// <summary>The player who presses first is player 1, whichever number the gamepad has now.</summary>
    [Theory]
    [InlineData(First, Friend)]
    [InlineData(Friend, First)]
    public void ReconnectedGamepadsAreAssignedByWhoPressesFirst(int numberOfFirst, int numberOfFriend)
    {
        Begin();
        foreach (var pad in new[] { First, Friend }) driver.stage.Post(new(InputKind.PadGone) { pad = pad });
        driver.Run(0.1f);
        driver.Settle();
        Assert.Contains("lost their gamepads: 1, 2.", driver.Dump());
        driver.PressPad(PadButton.South, numberOfFirst);
        driver.Settle();
        Assert.Contains("The gamepad of player 2 is gone", driver.Dump());
        driver.PressPad(PadButton.South, numberOfFriend);
        driver.Settle();
        Assert.Equal(Battle.Status.Started, match.battle.status);

        driver.HoldPad(PadButton.RightTrigger, numberOfFriend);
        Assert.Equal([false, true], match.playerInputs.Select(playerInput => playerInput.pad.IsDown(PadButton.RightTrigger)));
    }

    [Fact]
    public void MatchContinuesWithoutLostGamepadAndPlayerCanReturn()
    {
        Begin();
        driver.Send(new(InputKind.PadGone) { pad = Friend });
        driver.Settle();
        driver.Click("OK");
        driver.Settle();
        driver.Click("Continue");
        driver.Run(1);
        Assert.Equal((Battle.Status.Started, true), (match.battle.status, WindowSystem.Current is HUDScreen));
        driver.PressPad(PadButton.South, First); // this player only used the mouse meanwhile
        const int other = 2; // another gamepad
        driver.Send(new(InputKind.PadFound) { pad = other });
        driver.PressPad(PadButton.South, other);
        driver.HoldPad(PadButton.RightTrigger, other);
        Assert.Equal([false, true], match.playerInputs.Select(playerInput => playerInput.pad.IsDown(PadButton.RightTrigger)));
    }

    private static MapHeader Find(string name) => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == $"maps/{name}")!;

    private void EndBySurrender()
    {
        match.playerInputs[0].player.Surrender();
        while (WindowSystem.Current is not CompletedMatchScreen) driver.Run();
        driver.Settle();
    }

    private void OpenMap(string map = "two-fords")
    {
        driver.Send(new(InputKind.PadFound) { pad = Friend });
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find(map)));
        driver.Settle();
    }

    private void Begin(Action? whileLoading = null)
    {
        driver.PressPad(PadButton.Down, First);
        OpenMap();
        driver.PressPad(PadButton.North, Friend);
        driver.PressPad(PadButton.South, First);
        driver.PressPad(PadButton.South, First);
        driver.Settle();
        driver.PressPad(PadButton.South, First);
        driver.PressPad(PadButton.South, Friend);
        whileLoading?.Invoke();
        for (var waited = 0; !WindowSystem.IsOpen<HUDScreen>(); waited++)
        {
            Assert.True(waited < 10_000, driver.Dump());
            driver.Run();
        }
        driver.Settle();
        match.battle.Start();
        driver.Run(0.2f);
    }
}
