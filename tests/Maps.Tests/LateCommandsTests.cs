using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers;

namespace Maps.Tests;

/// <summary>Tests that a player who receives the others' commands late gets the same match as they do.</summary>
public class LateCommandsTests
{
    /// <summary>
    /// Runs matches between bots and a player on all maps in parallel, which is possible because matches share no data. Another computer receives the
    /// commands late, and knows only what the server says about the match. Each map has its own weather. Two more runs have everything that a
    /// summer's day (with burning grass) or a winter's day can bring; in these, all heroes take part and cast whatever they can. All players have
    /// different upgrades. Only in lessons are bots inactive.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(MapSeason.Summer)]
    [InlineData(MapSeason.Winter)]
    public void LateCommandsLeadToTheSameMatchOnAllMaps(MapSeason? storms)
    {
        var differences = MapMatch.FindMaps(map => !map.tutorial).AsParallel().Select(map => $"{map}: {Check(map)}");
        Assert.All(differences, found => Assert.EndsWith(": ", found));

        string? Check(string map)
        {
            Battle? played = null;
            var check = new SyncCheck(host => played = Create(host, isElsewhere: false), seed: 5, ticks: 700,
                createElsewhere: host => Create(host, isElsewhere: true));
            return check.FindDifference() ?? (storms == MapSeason.Summer ? FindMissing(played!) : null);

            Battle Create(BattleServices host, bool isElsewhere)
                => MapMatch.Create(map, host, isMultiplayer: true, storms: storms, isElsewhere: isElsewhere);
        }
    }

    /// <summary>Maps have lessons only at the lowest difficulty.</summary>
    [Fact]
    public void LateCommandsLeadToTheSameLesson()
    {
        var differences = MapMatch.FindMaps(map => map.tutorial).AsParallel()
            .Select(map => $"{map}: {new SyncCheck(host => CreateLesson(map, host), seed: 5, ticks: 1200).FindDifference()}").ToList();
        Assert.NotEmpty(differences);
        Assert.All(differences, found => Assert.EndsWith(": ", found));

        static Battle CreateLesson(string map, BattleServices host)
        {
            var battle = MapMatch.Create(map, host, isMultiplayer: true, complexity: AIComplexity.Easy);
            Assert.True(battle.setup.isLesson);
            return battle;
        }
    }

    /// <summary>Names what should have happened in a test of a summer's day, but hasn't; null if nothing is missing.</summary>
    private static string? FindMissing(Battle battle)
    {
        var (players, grass) = (battle.players.players, battle.currentState.grass);
        var comesFromOutside = battle.map.environment.outmapUnits.countOnMap < battle.map.points.list.Count;
        if (!comesFromOutside && !battle.network.playedCommands.Any(command => players[command.header.playerIndex].isBot))
            return "no computer player has acted";
        return Enumerable.Range(0, grass.count).Any(i => grass[i].isBurnedOut) ? null : "no grass has burned";
    }
}
