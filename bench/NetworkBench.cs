namespace Bench;

/// <summary>Whether matches with others hold in a bad network.</summary>
internal static class NetworkBench
{
    private const int Seeds = 200;

    public static void Run()
    {
        Figure.PrintHead();
        FaultyNetwork.Measure(Seeds);
    }
}
