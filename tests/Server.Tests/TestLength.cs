namespace Server.Tests;

/// <summary>Some tests look for rare errors. "LONG_TESTS=100 dotnet test tests/Server.Tests" runs them a hundred times as long.</summary>
internal static class TestLength
{
    private static readonly int factor = int.TryParse(Environment.GetEnvironmentVariable("LONG_TESTS"), out var value) ? value : 1;

    public static int Of(int rounds) => rounds * factor;
}
