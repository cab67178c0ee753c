using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class SlowLineTests
{
    private readonly List<string> heard = [];
    private readonly SlowLine line;
    private long now = 1000;

    public SlowLineTests()
    {
        line = new(new LinePair(client => client.onMessage = message => heard.Add(message.func), () => now), () => now);
        line.Connect(new("here", 0, "ticket"));
        heard.Clear();
    }

    [Fact]
    public void MessagesWaitAndKeepTheirOrder()
    {
        line.delay = 200;
        line.SendData(new("first"));
        line.delay = 0;
        line.SendData(new("second"));
        now += 199;
        line.TryReceive(out _, out _);
        Assert.Empty(heard);
        now++;
        line.TryReceive(out _, out _);
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void WhatWaitsStillLeavesWhenTheLineIsClosedAndIsLostWithIt()
    {
        line.delay = 200;
        line.SendData(new("farewell"));
        line.Close();
        Assert.Equal(["farewell"], heard);
        line.SendData(new("too late"));
        line.Connect(new("here", 0, "ticket"));
        now += 1000;
        line.TryReceive(out _, out _);
        Assert.Equal(["farewell", "Connect"], heard);
    }
}
