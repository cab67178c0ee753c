namespace Server.Tests;

internal static class Patience
{
    /// <summary>How long tests wait for what happens on other threads or lines: no machine takes so long, however busy it is.</summary>
    public static readonly TimeSpan Longest = TimeSpan.FromMinutes(2);
}
