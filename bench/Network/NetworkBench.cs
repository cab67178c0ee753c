/*
 * Runs the network measurements one after another and prints their results as one table. The head
 * has to be printed first and the weakest result last, because ResultTable gathers the worst share
 * in static fields as the lines are printed.
 */
namespace Bench;

/// <summary>Measures how online matches cope with a bad network, with many other matches and rooms, and with attacks.</summary>
internal static class NetworkBench
{
    private const int Seeds = 200, SeedsOfMany = 40;

    public static async Task Run()
    {
        ResultTable.PrintHead();
        FaultyNetwork.Measure(1, Seeds);
        FaultyNetwork.Measure(FaultyNetwork.FirstOfMany, SeedsOfMany);
        // Each measurement has its own server, database folder and players, which are disposed of
        // before the next one starts.
        using (var matches = new ManyMatches()) await matches.Measure(3000, people: 2);
        using (var matches = new ManyMatches()) await matches.Measure(200, people: 1);
        await MeasureRooms();
        await FloodBench.Run();
        ResultTable.PrintWeakest();
    }

    public static async Task RunRooms()
    {
        ResultTable.PrintHead();
        await MeasureRooms();
    }

    public static async Task RunFloods()
    {
        ResultTable.PrintHead();
        await FloodBench.Run();
    }

    private static async Task MeasureRooms()
    {
        using var matches = new ManyMatches();
        // The number of visitors has to be a multiple of the four people in a room, or the last
        // addresses stay unset; 1000 visitors fill 250 rooms.
        await matches.MeasureBesideRooms(200, visitors: 1000);
    }
}
