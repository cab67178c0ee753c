using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Packs;

/// <summary>Tests whether maps from strangers can do any harm.</summary>
internal sealed class PackFuzzCommand : ICommand
{
    private const int Usual = 100_000, MaxShown = 20, Step = 10_000;

    /// <summary>The maps on which the packs are based. Together they have many kinds of creatures and scripted events.</summary>
    private static readonly string[] maps =
    [
        "two-fords", "five-oclock", "circus-in-town", "late-spring", "up-the-alp", "gale-crown", "lessons/cast", "north/ember-road",
        "north/gorvaks-hall",
        "north/kite-cliffs", "north/mole-town", "north/worm-dunes", "valley/hide-and-seek", "valley/night-watch", "valley/toad-pond",
        "valley/toll-gate",
    ];

    public string name => "packs";

    public string usage => """
        [--count 100000] [--from 0] [--shown SECONDS]
            checks that custom maps from strangers can't do harm: makes damaged and malicious maps, and opens, paints and plays them
            --count: the number of maps; --from: the number of the first map, to repeat a certain one; --shown: also plays each map
            for so many seconds with graphics
        """;

    public int Run(string[] arguments)
    {
        var (count, first, shownSeconds) = (Usual, 0, 0);
        foreach (var (option, value) in Options.Read(arguments))
        {
            if (option == "--count") count = Options.ReadCount(option, value);
            else if (option == "--from") first = Options.ReadCount(option, value, least: 0);
            else if (option == "--shown") shownSeconds = Options.ReadCount(option, value, least: 0);
            else throw new UsageException($"There is no option \"{option}\"");
        }
        DatabaseManager.LoadIfNeeded();
        Localization.Load(ContentFolder.Of("texts"));
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var reader = new MapPackReader(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes), DatabaseManager.validators);
        var packs = new PackFuzzer(reader, [.. maps.Select(Options.FindMap)]);
        var (tried, refused, harmful, most, access) = (0, 0, 0, (work: default(CpuAndMemory), step: "", number: 0), new Lock());
        Parallel.For(first, first + count, new() { MaxDegreeOfParallelism = shownSeconds > 0 ? 1 : Environment.ProcessorCount }, number =>
        {
            var trial = PackTrial.Run(packs.Make(number), reader, DatabaseManager.instance.matches, pictures, shownSeconds);
            lock (access)
            {
                if (++tried % Step == 0) Console.WriteLine($"{tried} maps checked");
                if (trial.refusal != null && !trial.isCostly) refused++;
                if ((trial.failure != null || trial.isCostly) && harmful++ < MaxShown)
                    Console.WriteLine($"Map {number}: {trial.failure ?? $"{trial.work} {trial.step}"}");
                if (trial.work.seconds > most.work.seconds) most = (trial.work, trial.step, number);
            }
        });
        Console.WriteLine($"{count} maps: {refused} refused, {count - refused - harmful} harmless, {harmful} harmful. "
            + $"Map {most.number} took the most processor time, with {most.work} {most.step}.");
        return harmful == 0 ? 0 : 1;
    }
}
