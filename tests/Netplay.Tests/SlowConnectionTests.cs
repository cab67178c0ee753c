using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class SlowConnectionTests
{
    private readonly List<string> heard = [];
    private readonly SlowConnection connection;
    private long now = 1000;

    public SlowConnectionTests()
    {
        connection = new(new LocalConnection(client => client.onMessage = message => heard.Add(message.func), () => now), () => now);
        connection.Connect(new("here", 0, "ticket"));
        heard.Clear();
    }

    [Fact]
    public void MessagesWaitAndKeepTheirOrder()
    {
        connection.delay = 200;
        connection.SendData(new("first"));
        connection.delay = 0;
        connection.SendData(new("second"));
        now += 199;
        connection.TryReceive(out _, out _);
        Assert.Empty(heard);
        now++;
        connection.TryReceive(out _, out _);
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void WhatWaitsStillLeavesWhenTheLineIsClosedAndIsLostWithIt()
    {
        connection.delay = 200;
        connection.SendData(new("farewell"));
        connection.Close();
        Assert.Equal(["farewell"], heard);
        connection.SendData(new("too late"));
        connection.Connect(new("here", 0, "ticket"));
        now += 1000;
        connection.TryReceive(out _, out _);
        Assert.Equal(["farewell", "Connect"], heard);
    }
}
