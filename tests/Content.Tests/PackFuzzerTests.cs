using Game.Tests;
using KX.Engine;
using Stage.Drawing;
using Tools.Packs;
using VL2.Database;
using VL2.Database.Managers;

namespace Content.Tests;

/// <summary>
/// Tests custom maps that could do harm, since anyone can make a map and give it to others. The command "packs" tries many more of them.
/// </summary>
public class PackFuzzerTests
{
    [Fact]
    public void InvalidCustomMapsDoNoHarm()
    {
        GameContent.Load();
        DatabaseManager.LoadIfNeeded();
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        var reader = new MapPackReader(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes), DatabaseManager.validators);
        var packs = new PackFuzzer(reader, DatabaseManager.instance.matches.FindMap(1)!);
        var refusals = new HashSet<string?>();
        for (var number = 0; number < 300; number++)
        {
            var trial = PackTrial.Run(packs.Make(number), reader, DatabaseManager.instance.matches, pictures);
            Assert.True(trial is { failure: null, isCostly: false }, $"Pack {number}: {trial}");
            refusals.Add(trial.refusal);
        }
        Assert.InRange(refusals.Count, 30, 300); // the packs are refused for many different reasons
    }

    /// <summary>In the game's own texts, [words](library://12) is a link.</summary>
    [Theory]
    [InlineData("](")]
    [InlineData(@"\u005D(")]
    [InlineData(@"]\u0028")]
    public void TextsOfCustomMapsHaveNoLinks(string middle)
    {
        DatabaseManager.LoadIfNeeded();
        var reader = new MapPackReader(new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes), DatabaseManager.validators);
        var text = $$"""{ "class": "MapHeader", "id": 100001, "mapId": 100001, "title": "[here{{middle}}library://12)" }""";
        Assert.Equal("[here]\u200b(library://12)", reader.ReadUnchecked(new(text, []), "maps/evil").title.ToString());
    }
}
