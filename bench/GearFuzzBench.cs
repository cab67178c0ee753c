using Game.Tests;
using Game.Tests.Profiles;
using KX.Engine;
using Stage.Testing;
using Stage.Texts;
using VL2.Database.Managers;
using VL2.Online;

namespace Bench;

/// <summary>Looks for bugs that lose or duplicate gear, by simulating players who do random things with it.</summary>
internal static class GearFuzzBench
{
    private const int Presses = 5_000, Refill = 1000;

    /// <param name="first">The seed of the first simulated player. Each further player gets the next number.</param>
    public static void Run(int first, int count)
    {
        DataFolder.Path = Directory.CreateTempSubdirectory("velmora-").FullName;
        Localization.Load(ContentFolder.Of("texts"));
        DatabaseManager.LoadIfNeeded();
        for (var seed = first; seed < first + count; seed++) Live(seed);
        Directory.Delete(DataFolder.Path, recursive: true);
    }

    private static void Live(int seed)
    {
        var driver = new Driver();
        ConnectionClock.source = Driver.clock = new();
        using var server = new InProcessServer();
        HttpSender.Use(server);
        server.LetIn(driver);
        var fuzzer = new GearFuzzer(server, driver, seed);
        for (var press = 0; press < Presses; press++)
            try
            {
                if (press % Refill == Refill - 1) fuzzer.Refill();
                fuzzer.Press();
            }
            catch (InvalidDataException error)
            {
                Console.WriteLine($"Run {seed} failed at action {press}: {error.Message}");
                return;
            }
        Console.WriteLine($"Run {seed} has lost and duplicated nothing: {string.Join(", ", fuzzer.done.OrderBy(kind => kind.Key)
            .Select(kind => $"{kind.Key} {kind.Value}"))}");
    }
}
