using System.Globalization;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;

namespace Tools.Packs;

/// <summary>Tries whether maps from strangers can do any harm.</summary>
internal sealed class PacksCommand : ICommand
{
    private const int Usual = 100_000, MostShown = 20, Step = 10_000, Megabyte = 1024 * 1024;

    public string name => "packs";

    public string usage => "[--count N] [--from N]\n    makes damaged and evil maps of players, and tells whether any of them does harm";

    public int Run(string[] arguments)
    {
        var options = Options.Read(arguments);
        var (count, first) = (Get("--count", Usual), Get("--from", 0));
        DatabaseManager.LoadIfNeeded();
        var reader = new PackReader(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes), DatabaseManager.rules);
        var packs = new EvilPacks([.. new[] { "two-fords", "north/mole-town", "valley/toll-gate" }.Select(Options.FindMap)]);
        var (tried, refused, faults, memory, time, access) = (0, 0, 0, 0L, TimeSpan.Zero, new Lock());
        Parallel.For(first, first + count, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, number =>
        {
            var trial = PackTrial.Run(packs.Make(number), reader, DatabaseManager.instance.matches);
            lock (access)
            {
                if (++tried % Step == 0) Console.WriteLine($"{tried} tried");
                if (trial.refusal != null) refused++;
                if (trial.fault != null && faults++ < MostShown) Console.WriteLine($"{number}: {trial.fault}");
                if (trial.memory > memory) Console.WriteLine($"{number}: {trial.memory / Megabyte} MB, {trial.refusal}");
                if (trial.time > time) Console.WriteLine($"{number}: {trial.time.TotalSeconds:0.0} s, {trial.refusal}");
                (memory, time) = (long.Max(memory, trial.memory), trial.time > time ? trial.time : time);
            }
        });
        Console.WriteLine($"{count} packs: {refused} refused, {count - refused - faults} harmless, {faults} did harm. "
            + $"None took more than {memory / Megabyte} MB, or {time.TotalSeconds:0.0} s.");
        return faults == 0 && memory < 100 * Megabyte ? 0 : 1;

        int Get(string option, int usual) => options.TryGetValue(option, out var value) ? int.Parse(value, CultureInfo.InvariantCulture) : usual;
    }
}
