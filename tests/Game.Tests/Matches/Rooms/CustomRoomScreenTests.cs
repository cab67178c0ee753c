using Game.Tests.Online;
using KX;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Matches.Rooms;

/// <summary>The player opens a room, and a friend joins.</summary>
public sealed class CustomRoomScreenTests : NewcomerTest
{
    private const int Guest = 1;

    private readonly MultiplayerManager friend;
    private Room? friendsRoom;
    private string? refusal;

    public CustomRoomScreenTests()
    {
        MatchConnectionManager.OpenConnection = OpenConnection;
        friend = new(OpenConnection(), ConnectionClock.GetMonotonicTime);
        friend.Connect(new("", 0, server.EnterFriend()));
        OpenFromStart(FeatureId.Domination); // before that, the main menu has no choice between types of matches
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        WaitUntil(() => MatchConnectionManager.instance.server.isAccepted);
        driver.Click("icon/allies");
        driver.Settle();
        driver.Click("With friends");
        WaitUntil(() => WindowSystem.IsOpen<CustomRoomScreen>());
        driver.Settle();
    }

    private static Room room => CustomGameManager.GetRoom()!;

    private static ButtonComponent secondSeat => FindSeat(1);

    private static ButtonComponent FindSeat(int index)
        => WindowSystem.Find<CustomRoomScreen>()!.FindAllInChildren<ButtonComponent>()
            .Where(part => part.description!.StartsWith("seat")).ElementAt(index);

    private static int CountGuests() => room.slots.Count(slot => slot.user.messageChannelIdx > 0);

    [Fact]
    public void RoomPlaysChosenMapAndReopensForNextBattle()
    {
        LetFriendCome();
        driver.Click("Two Fords");
        driver.Settle();
        driver.Click(WindowSystem.Current!.FindAllInChildren<MapCard>().ElementAt(2)); // after the cards for new maps and the current map
        WaitUntil(() => driver.Dump().Contains("button \"Crown Hill\""));
        Assert.Equal(room.matchingResult.mapId, friendsRoom!.matchingResult.mapId);
        BeginBattle();
        friend.Send(MessageName.Leave);
        WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        driver.Settle();
        driver.Click("Play again");
        WaitUntil(() => WindowSystem.Current is CustomRoomScreen && room.IsReady(room.userId));
        Assert.Contains("Waiting for", driver.Dump());
    }

    /// <summary>The server needs a moment to start the battle. Nobody is missing then, so no name may be shown.</summary>
    [Fact]
    public void NoWaitingNameIsShownWhenAllAreReady()
    {
        LetFriendCome();
        var isWaiting = false;
        room.onUpdate += () => isWaiting |= Array.TrueForAll(room.slots, slot => slot.custom!.isReady) && driver.Dump().Contains("Waiting for");
        BeginBattle();
        Assert.False(isWaiting);
    }

    [Fact]
    public void SkinChangeIsSentToRoomAtOnce()
    {
        LetFriendCome();
        var hero = HeroesManager.instance.leader;
        var look = hero.skin!.items![^1].skinIndex;
        server.Change(player.serverUserId, person => person.wardrobe.heroes[hero.clientId] = new() { owned = [look] });
        player.SetSkinHeroIndex(hero.clientId, look);
        WaitUntil(() => friendsRoom!.slots[0].user.hero.skinHeroIndex == look);
        room.SetReady(true);
        WaitUntil(() => room.IsReady(room.userId));
        player.RaiseCallback(CallbackEventType.HeroesChanged);
        for (var i = 0; i < 10; i++) WaitUntil(() => room.IsReady(room.userId)); // nothing visible to others has changed
    }

    [Fact]
    public void DeckChangeIsSentToRoomAtOnce()
    {
        LetFriendCome();
        var hero = HeroesManager.instance.leader;
        var deck = new PlayerDeck(hero);
        var other = deck.FindChoices(slot: 0).First(card => card != deck[0]);
        server.Change(player.serverUserId, person => person.cards.Add(new() { clientId = other.clientId }));
        player.Refresh(ProfileRequestMask.Full);
        WaitUntil(() => player.skills.GetSkillById(other.clientId) != null);
        deck.Put(other, slot: 0);
        WaitUntil(() => friendsRoom!.slots[0].user.hero.skills![0].clientId == other.clientId);
        driver.Settle();
        Assert.Contains(Localization.Get(SkillsManager.GetSkill(other.clientId)!.skill!.skillDescription!.title), FindSeat(0).meaning.key);
    }

    /// <summary>In a room they have all cards, even if they play with a single one elsewhere.</summary>
    [Fact]
    public void BeginnersCanChangeDeckInRoom()
    {
        driver.Click(FindSeat(0));
        driver.Settle();
        driver.Click("deck");
        driver.Settle();
        Assert.IsType<ChooseDeckScreen>(WindowSystem.Current);
        player.RaiseCallback(CallbackEventType.HeroChanged); // such as a new card in the deck
        for (var i = 0; i < 5 && WindowSystem.Current is not MainScreen; i++)
        {
            driver.Key(Key.Escape);
            driver.Settle();
        }
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.DoesNotContain("\"deck\"", driver.Dump());
    }

    /// <summary>The map is transferred automatically; nobody has to do anything.</summary>
    [Fact]
    public void OwnMapIsSentToAllPlayersInRoom()
    {
        LetFriendCome();
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.id, map.mapId, map.title) = (100_001, 100_001, "My [own](library://12) hills");
        var data = MatchRecords.Load(map);
        data.frontObjectSource = DataAsset.Instantiate(data.frontObjectSource!);
        data.frontObjectSource.name = ""; // as if there was no file for it, so that games can read the map, but not servers
        map.mapData = () => data;
        NetworkManager.UploadMap(new(RecordWriter.Write(map), []), (int)Mode.FFA, (int)ModType.Conquest); // this game doesn't know the map otherwise
        WaitUntil(() => driver.Dump().Contains("My [own]"));
        BeginBattle();
        Assert.Equal(friendsRoom!.matchingResult.pack, WindowSystem.Find<GameplayScreen>()!.gameplay.battle.mapHeader.pack?.mark);
    }

    /// <summary>Afterwards everyone can watch that battle again, whatever they have played since.</summary>
    [Fact]
    public void GeneratedMapCanBePlayedInRoomAndIsKeptForReplay()
    {
        LetFriendCome();
        driver.Click("Two Fords");
        driver.Settle();
        driver.Click(WindowSystem.Current!.FindAllInChildren<MapCard>().First());
        WaitUntil(() => friendsRoom!.matchingResult.pack != null && WindowSystem.Current is CustomRoomScreen);
        BeginBattle();
        var map = WindowSystem.Find<GameplayScreen>()!.gameplay.battle.mapHeader;
        friend.Send(MessageName.Leave);
        WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        Assert.Contains(map.pack!.mark, ReplayMaps.marks);
    }

    [Fact]
    public void KilledGameCanRejoinBattleAndRoom()
    {
        LetFriendCome();
        BeginBattle();
        var id = room.id;
        MatchConnectionManager.instance.Destroy();
        CustomGameManager.instance.Destroy();
        WindowSystem.HideAll(atOnce: true);
        driver.Settle();

        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        WaitUntil(() => MatchConnectionManager.instance.ongoingMatch != null);
        driver.Settle();
        RejoinMatchManager.instance.UpdateTick(0);
        driver.Settle();
        driver.Click("Back to the battle");
        WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        driver.Settle();
        Assert.Equal(id, room.id);
        Assert.Equal([typeof(MainScreen), typeof(CustomRoomScreen), typeof(GameplayScreen)],
            WindowSystem.Windows.Take(3).Select(window => window.GetType()));
        friend.Send(MessageName.Leave);
        WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        driver.Settle();
        driver.Click("Play again");
        WaitUntil(() => WindowSystem.Current is CustomRoomScreen && room.IsReady(room.userId));
    }

    /// <summary>Copying a link opens the server to friends. Otherwise the link couldn't be used.</summary>
    [Fact]
    public void CopyingAnInvitationLinkOpensTheServerToFriends()
    {
        ChosenServer.own = server;
        server.isOpen = false;
        var number = WindowSystem.Current!.FindAllInChildren<ButtonComponent>().First(button => button.icon.picture == "icon/copy");
        driver.ClickAt(number.placeOnStage.center);
        driver.Settle();
        driver.Click("Let them in");
        driver.Settle();
        Assert.True(server.isOpen);
        Assert.Contains("Send it to a friend!", driver.Dump());
    }

    /// <summary>Players who are in a battle see an invitation only afterwards, and still have the full time to answer.</summary>
    [Theory]
    [InlineData(true, "In battle", "progress 50%")]
    [InlineData(false, "Invited", "progress 4")]
    public void InvitedSeatShowsTimeLeftToAnswer(bool isFighting, string state, string progress)
    {
        room.matchingResult.connectedPlayers[1].custom = new()
        {
            invitedUserId = 7, invitedUsername = "Old Tom", invitedTimeLeft = 15_000, isFighting = isFighting,
        };
        room.Fill(room.matchingResult);
        driver.Run(2);
        Assert.Contains($"seat \"Old Tom\" ({state})", driver.Dump());
        Assert.Contains(progress, driver.Dump());
    }

    [Fact]
    public void PlayerCanBeInvitedToSeatByName()
    {
        var id = server.Invite();
        server.Change(id, person =>
        {
            person.name = "Joanna";
            person.keys.Add(Server.People.Key.OfName("Joanna"));
        });
        var joanna = new MultiplayerManager(OpenConnection(), ConnectionClock.GetMonotonicTime);
        joanna.Connect(new("", 0, server.OpenTicket(id)));
        WaitUntil(() =>
        {
            joanna.Update(battleTick: null);
            return joanna.isAccepted;
        });
        driver.Click(secondSeat);
        driver.Settle();
        driver.Click("Find somebody by name");
        driver.Type("oann");
        WaitUntil(() => driver.Dump().Contains("\"Joanna\""));
        driver.Settle();
        driver.Click("Joanna");
        WaitUntil(() => room.slots[1].custom?.invitedUserId == id);
    }

    [Fact]
    public void RemovingPlayerFromSeatNeedsSecondPress()
    {
        LetFriendCome();
        driver.Click(secondSeat);
        driver.Settle();
        Assert.NotNull(friendsRoom);
        driver.Click("Send away");
        WaitUntil(() => friendsRoom == null);
        WaitUntil(() => secondSeat.description!.Contains("Free seat"));
    }

    [Fact]
    public void HostCanChooseTournamentRulesAndBotFriend()
    {
        driver.Click("icon/options");
        driver.Settle();
        driver.Click("Tournament rules");
        WaitUntil(() => room.matchingResult.useCustomTournamentConfig);
        driver.Click("Done");
        driver.Settle();
        driver.Click("Two Fords");
        driver.Settle();
        Assert.DoesNotContain("Thunder Heath", driver.Dump());
        driver.Key(Key.Escape);
        driver.Settle();
        var botFriend = FriendsManager.GetBots().First(bot => bot.state != OnlineState.Offline);
        driver.Click(secondSeat);
        driver.Settle();
        driver.Click(botFriend.userName);
        WaitUntil(() => room.slots[1].user.id == botFriend.serverUserId);
    }

    [Fact]
    public void GuestLosesSeatWhenGamepadDisconnects()
    {
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => room.slots[1].user.messageChannelIdx == 1);
        driver.Send(new(InputKind.PadGone) { pad = Guest });
        WaitUntil(() => room.slots[1].user.id == 0);
        Assert.Empty(LocalPlayers.guests);
    }

    /// <summary>Guests don't have to join again for the room, and there is still a seat for a friend from elsewhere.</summary>
    [Fact]
    public void GuestsOfLocalMatchesJoinTheRoomAutomatically()
    {
        driver.Key(Key.Escape);
        driver.Settle();
        LocalPlayers.Join(Pad.Get(Guest));
        CustomRoomScreen.Open();
        WaitUntil(() => CustomGameManager.IsInRoom() && CountGuests() == 1);
        LetFriendCome();
        Assert.True(friendsRoom!.GetSlotIndex(friendsRoom.userId) >= 0);
    }

    [Fact]
    public void GuestWithoutSeatGetsOneOnLargerMap()
    {
        foreach (var pad in new[] { Guest, Guest + 1 }) LocalPlayers.Join(Pad.Get(pad));
        driver.PressPad(PadButton.Right, Guest);
        WaitUntil(() => CountGuests() == 1);
        driver.Settle();
        Assert.Contains("Only for 2 at one computer", driver.Dump());
        ChooseMapForFour();
        WaitUntil(() => CountGuests() == 2);
    }

    /// <param name="isHost">Whether the room is the player's own. In a friend's room the player can only remove their guests.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARemovedGuestReturnsOnlyByTheirOwnPress(bool isHost)
    {
        if (!isHost)
        {
            LetFriendCome();
            ChooseMapForFour();
            WaitUntil(() => room.slots.Length == 4);
            room.Leave();
            CustomRoomScreen.Join(friendsRoom!.id);
            WaitUntil(() => !room.IsHost() && WindowSystem.Current is CustomRoomScreen { state: WindowState.Shown });
        }
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => CountGuests() == 1);
        driver.Settle();
        driver.Click(FindSeat(Array.FindIndex(room.slots, slot => slot.user.messageChannelIdx == 1)));
        driver.Settle();
        Assert.Equal(isHost, driver.Dump().Contains("Change places with"));
        driver.Click("Send away");
        WaitUntil(() => CountGuests() == 0);
        driver.Settle();
        driver.PressPad(PadButton.Right, Guest);
        ChooseMapForFour();
        WaitUntil(() => room.slots.Length == 4);
        room.SetReady(true);
        WaitUntil(() => room.IsReady(room.userId)); // by now the server has processed everything that the game has sent
        Assert.Equal(0, CountGuests());
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => CountGuests() == 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OneReadyPressCountsForAllLocalPlayers(bool isGuests)
    {
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => room.slots[1].user.messageChannelIdx == 1);
        driver.Move(new(1, 1)); // the mouse hides the gamepad hints, which enlarges the page
        driver.Settle();
        if (isGuests) driver.PressPad(PadButton.South, Guest);
        else driver.Click("Play");
        WaitUntil(() => room.matchingResult.room!.matchId != 0);
    }

    [Fact]
    public void JoiningGuestTakesSelectedSeat()
    {
        const int seat = 2;
        ChooseMapForFour();
        WaitUntil(() => room.slots.Length == 4);
        driver.Settle();
        driver.Click(FindSeat(seat));
        driver.Settle();
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => room.slots[seat].user.messageChannelIdx == 1 && WindowSystem.Current is CustomRoomScreen);
    }

    /// <summary>The press that closes the result of a battle must not count in the room, where the same button starts the next battle.</summary>
    [Fact]
    public void GuestPressReturnsToRoomButDoesntSetReady()
    {
        driver.PressPad(PadButton.North, Guest);
        WaitUntil(() => CountGuests() == 1);
        driver.PressPad(PadButton.South, Guest);
        WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
        WindowSystem.Find<GameplayScreen>()!.gameplay.playerInputs[1].player.Surrender();
        WaitUntil(() => WindowSystem.Current is CompletedMatchScreen { state: WindowState.Shown });
        driver.Run(2.1f); // the result is shown to everyone
        WindowInput.Select(driver.Find("To the room"));
        driver.PressPad(PadButton.South, Guest);
        WaitUntil(() => WindowSystem.Current is CustomRoomScreen);
        for (var i = 0; i < 10; i++) WaitUntil(() => !room.IsReady(room.userId));
        Assert.Equal(InputDevice.Mouse, LastInputDevice.current); // otherwise a bar would name buttons that don't control the room
    }

    /// <summary>The server has received the first click before the second.</summary>
    [Fact]
    public void ADoubleClickOnReadyCountsOnce()
    {
        LetFriendCome();
        var ready = driver.Find("Ready!").placeOnStage.center;
        driver.ClickAt(ready);
        MatchConnectionManager.instance.UpdateTick(0);
        driver.ClickAt(ready);
        for (var i = 0; i < 10; i++) WaitUntil(() => room.IsReady(room.userId));
    }

    private LocalConnection OpenConnection() => new(server.Accept, ConnectionClock.GetMonotonicTime);

    private void LetFriendCome()
    {
        new RoomClient(friend).Join(new() { group = room.id }, entered => friendsRoom = entered,
            error => refusal = $"{error.code} {error.key} {error.text}");
        WaitUntil(() => friendsRoom?.slots.Length > 0 && room.GetSlotIndex(friendsRoom.userId) >= 0);
        friendsRoom!.onDestroy += _ => friendsRoom = null;
        friendsRoom.onBattle += _ => friend.Send(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        driver.Settle();
    }

    /// <summary>Only the host can do this: the player, or otherwise their friend.</summary>
    private void ChooseMapForFour()
    {
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/market-cross")!;
        (room.IsHost() ? room : friendsRoom!).SetMap(map.mapId, Mode.FFA, ModType.Conquest);
    }

    private void BeginBattle()
    {
        friendsRoom!.SetReady(true);
        WaitUntil(() => room.IsReady(friendsRoom.userId));
        driver.Click("Play");
        WaitUntil(() => WindowSystem.Find<GameplayScreen>()?.gameplay.battle is { status: Battle.Status.Started, tick: > 0 });
    }

    private void WaitUntil(Func<bool> isSo) => driver.WaitUntil(() =>
    {
        friend.Update(battleTick: null);
        MatchConnectionManager.instance.UpdateTick(0);
        if (refusal != null) throw new InvalidOperationException(refusal);
        return isSo();
    });
}
