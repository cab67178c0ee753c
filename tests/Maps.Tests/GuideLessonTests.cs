using KX.Content.Data;
using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace Maps.Tests;

/// <summary>Tests the example in the guide, since people who write a lesson begin with it.</summary>
public class GuideLessonTests
{
    /// <summary>The maximum length of the lesson, which waits for twelve seconds in all.</summary>
    private const int MaxTicks = 600;

    [Fact]
    public void TheLessonOfTheGuideIsPlayedToItsEnd()
    {
        DatabaseManager.LoadIfNeeded();
        var lesson = File.ReadAllText(ContentFolder.Of("data/maps/README.md")).Split("```")
            .Single(part => part.Contains("ApplySkillEnvironment") && part.StartsWith("json", StringComparison.Ordinal));
        var map = DataAsset.Instantiate(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        var data = map.mapData!()!;
        data.tutorial = (MapTutorialModule)new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes)
            .ReadValue(lesson["json\n\"tutorial\": ".Length..], typeof(MapTutorialModule));
        (map.tutorial, map.mapData) = (true, () => data);
        DatabaseManager.validators.Check(data, DataNode.nothing, (_, error) => Assert.Fail(error), rule => !rule.needsGame);
        var parameters = new Matching.Parameters { emulator = true, aiComplexity = AIComplexity.Easy };
        var match = MatchRecords.AssignSeats(map, 1, parameters, new() { id = 1 }) with { aiComplexity = parameters.aiComplexity };
        var battle = new Battle(MatchFactory.Create(map, match, parameters), new BattleServices());
        battle.Load();
        battle.Start();
        for (var tick = 0; tick < MaxTicks && !battle.isOver; tick++) battle.AdvanceTick();
        Assert.Equal(Battle.Results.DefeatStatus.Surrender, battle.tutorials.pupil.status.defeatStatus);
        Assert.Single(battle.skills.history.all); // the frost
    }
}
