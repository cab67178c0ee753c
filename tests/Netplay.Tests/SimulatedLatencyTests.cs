/*
 * Wraps a LocalConnection in a SimulatedLatency and records the names of the messages that reach
 * the other end. Waiting messages are passed on during TryReceive, once the test's clock has
 * reached their time.
 */
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class SimulatedLatencyTests
{
    private readonly List<string> received = [];
    private readonly SimulatedLatency connection;
    private long now = 1000;

    public SimulatedLatencyTests()
    {
        connection = new(new LocalConnection(client => client.onMessage = message => received.Add(message.func), () => now), () => now);
        connection.Connect(new("here", 0, "ticket"));
        // Connecting sends a Connect message of its own, which would disturb the lists below.
        received.Clear();
    }

    [Fact]
    public void DelayedMessagesKeepTheirOrder()
    {
        connection.delay = 200;
        connection.SendData(new("first"));
        // The second message has no delay but must not overtake the first, which is due at 1200.
        connection.delay = 0;
        connection.SendData(new("second"));
        now += 199;
        connection.TryReceive(out _, out _);
        Assert.Empty(received);
        now++;
        connection.TryReceive(out _, out _);
        Assert.Equal(["first", "second"], received);
    }

    [Fact]
    public void ClosingSendsWaitingMessagesAndDropsLaterOnes()
    {
        connection.delay = 200;
        connection.SendData(new("farewell"));
        connection.Close();
        Assert.Equal(["farewell"], received);
        // Sent while closed, so it must not turn up on the next connection either.
        connection.SendData(new("too late"));
        connection.Connect(new("here", 0, "ticket"));
        now += 1000;
        connection.TryReceive(out _, out _);
        Assert.Equal(["farewell", "Connect"], received);
    }
}
