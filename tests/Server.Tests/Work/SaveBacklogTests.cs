namespace Server.Tests;

public sealed class SaveBacklogTests
{
    [Fact]
    public void WaitingChangesAreLoggedOnceAMinute()
    {
        var (now, log) = (0L, new List<string>());
        var backlog = new SaveBacklog(log.Add, () => now);
        var error = new IOException("The disk is full");
        for (var change = 0; change < 3; change++) backlog.OnFailed(error, isNew: true);
        for (; now < 90_000; now += 1000) backlog.OnFailed(error, isNew: false);
        Assert.Equal(["1", "3"], log.Select(line => line.Split(' ')[0]));
        for (var change = 0; change < 3; change++) backlog.Remove();
        Assert.Equal(3, log.Count);

        backlog.OnFailed(error, isNew: true); // soon afterwards, and only for a moment
        backlog.Remove();
        Assert.Equal(3, log.Count);
    }
}
