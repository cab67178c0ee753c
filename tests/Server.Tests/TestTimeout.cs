namespace Server.Tests;

internal static class TestTimeout
{
    /// <summary>How long tests wait for other threads or connections. No machine takes that long, however busy it is.</summary>
    public static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);
}
