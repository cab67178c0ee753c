using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Matches.Waiting;

/// <summary>Tests for watching another player's match, and returning from it.</summary>
public sealed class WatchingTests : NewcomerTest
{
    private readonly MultiplayerManager friend;
    private Room? room;

    public WatchingTests()
    {
        MatchConnectionManager.OpenConnection = OpenConnection;
        friend = new(OpenConnection(), ConnectionClock.GetMonotonicTime);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        BeginMatchOfFriend();
    }

    private static Battle? battle => WindowSystem.Find<GameplayScreen>()?.gameplay.battle;

    [Fact]
    public void SpectatorReturnsToRoomAfterMatchEnd()
    {
        Watch();
        Assert.Empty(WindowSystem.Find<GameplayScreen>()!.gameplay.playerInputs);
        friend.Send(MessageName.Leave);
        driver.WaitUntil(() => battle is { isOver: true });
        driver.WaitUntil(() => driver.Dump().Contains("Soldiers lost"));
        driver.Run(11);
        Assert.IsType<CustomRoomScreen>(WindowSystem.Current);
        Assert.Null(MatchConnectionManager.instance.server.match);
    }

    [Fact]
    public void SpectatorCanLeaveAndIsToldAboutLostServer()
    {
        Watch();
        driver.Key(Key.Backspace);
        driver.Settle();
        Assert.IsType<CustomRoomScreen>(WindowSystem.Current);
        MatchLauncher.Watch(pictures, new() { roomId = room!.matchingResult.room!.matchId });
        Watch();
        battle!.session.QuitDisconnected(MultiplayerSession.AbortReason.ServerGone);
        driver.Run(1);
        Assert.Contains("the battle that you watched with it", driver.Dump());
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.IsType<CustomRoomScreen>(WindowSystem.Current);
    }

    [Fact]
    public void GivingUpSeatStartsWatchingCurrentMatch()
    {
        Watch();
        driver.Key(Key.Backspace);
        driver.Settle();
        room!.DropSlot(1);
        Press("Join in", () => CustomGameManager.GetRoom()!.FindFreeSlot() >= 0);
        Press("Just watch", () => CustomGameManager.GetRoom()!.GetSlotIndex(CustomGameManager.GetRoom()!.userId) >= 0);
        Watch();

        void Press(string button, Func<bool> isPossible)
        {
            driver.WaitUntil(() =>
            {
                MatchConnectionManager.instance.UpdateTick(0);
                return isPossible();
            });
            driver.Settle();
            driver.Click(button);
        }
    }

    private LocalConnection OpenConnection() => new(server.Accept, ConnectionClock.GetMonotonicTime);

    /// <summary>Starts a friend's match against a computer player, in a room that the player joins as a spectator.</summary>
    private void BeginMatchOfFriend()
    {
        friend.Connect(new("", 0, server.EnterFriend()));
        friend.Update(battleTick: null);
        new RoomClient(friend).Create(new() { mapId = 1 }, entered => room = entered, _ => { });
        friend.Update(battleTick: null);
        var isReady = false;
        room!.onBattle += _ => isReady = true;
        room.InviteBot(AIComplexity.Easy, 1);
        room.SetReady(true);
        driver.WaitUntil(() =>
        {
            friend.Update(battleTick: null);
            return isReady;
        });
        friend.Send(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        MatchConnectionManager.instance.InitializeAfterAuth(null);
        driver.WaitUntil(() =>
        {
            MatchConnectionManager.instance.UpdateTick(0);
            return MatchConnectionManager.instance.server.isAccepted;
        });
        CustomGameManager.JoinRoom(room.id, watches: true, _ => { }, _ => { });
    }

    /// <summary>Players without a seat in a room see its match automatically.</summary>
    private void Watch()
    {
        driver.WaitUntil(() =>
        {
            MatchConnectionManager.instance.UpdateTick(0);
            return battle is { status: Battle.Status.Started, tick: > 0 };
        });
        driver.WaitUntil(() => !WindowSystem.IsOpen<WaitingScreen>()); // closes once the match covers it
        driver.Settle();
    }
}
