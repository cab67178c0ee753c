using Game.Tests;
using KX.Engine;
using Tools.Packs;
using VL2.Database;
using VL2.Database.Managers;

namespace Content.Tests;

/// <summary>Anybody can make a map, and give it to others. The command "packs" tries many more of them.</summary>
public class EvilPackTests
{
    private const long MostMemory = 100 * 1024 * 1024;

    [Fact]
    public void MapsOfStrangersDoNoHarm()
    {
        GameContent.Load();
        DatabaseManager.LoadIfNeeded();
        var reader = new PackReader(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes), DatabaseManager.rules);
        var packs = new EvilPacks(DatabaseManager.instance.matches.FindMap(1)!);
        var refusals = new HashSet<string?>();
        for (var number = 0; number < 200; number++)
        {
            var trial = PackTrial.Run(packs.Make(number), reader, DatabaseManager.instance.matches);
            Assert.True(trial is { fault: null, memory: < MostMemory }, $"Pack {number}: {trial}");
            refusals.Add(trial.refusal);
        }
        Assert.InRange(refusals.Count, 30, 200); // each hears what is wrong with theirs
    }
}
