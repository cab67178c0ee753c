using KX;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Tests for entering and leaving rooms.</summary>
public sealed class CustomGameManagerTests : NewcomerTest
{
    private readonly List<Room> rooms = [];
    private Error? error;

    [Fact]
    public void ThePlayerIsInOneRoomAtMost()
    {
        MatchConnectionManager.OpenConnection = () => new LocalConnection(server.Accept, ConnectionClock.GetMonotonicTime);
        CustomGameManager.CreateRoom(new(), rooms.Add, Fail);
        Assert.Equal(ErrorCode.TRANSPORT_ERROR, error?.code); // there is no connection yet

        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        Run();
        for (var i = 0; i < 2; i++)
        {
            CustomGameManager.CreateRoom(new(), rooms.Add, Fail);
            Run();
        }
        Assert.Equal((true, rooms[1]), (rooms[1].IsHost(), CustomGameManager.GetRoom()));
        CustomGameManager.JoinRoom(rooms[0].id, watches: false, rooms.Add, Fail);
        Run();
        Assert.Equal(("NoRoom", false, 2), (error!.key, CustomGameManager.IsInRoom(), rooms.Count));
    }

    /// <summary>This happens after two quick presses, for example.</summary>
    [Fact]
    public void OpeningTwoRoomsLeavesThePlayerInTheLast()
    {
        Coroutines.Run(MatchConnectionManager.instance.InitializeAfterAuth(null), MatchConnectionManager.instance);
        Run();
        for (var i = 0; i < 2; i++) CustomGameManager.CreateRoom(new(), rooms.Add, Fail);
        Run();
        Assert.Single(rooms).SetOpen(true);
        Run();
        Assert.True(CustomGameManager.GetRoom()!.matchingResult.room!.isOpen);
    }

    private void Fail(Error reason) => error = reason;

    private void Run()
    {
        driver.Run(0.5f);
        MatchConnectionManager.instance.UpdateTick(0.5f);
        driver.Run(0.1f);
    }
}
