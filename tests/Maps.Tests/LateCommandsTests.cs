using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers;

namespace Maps.Tests;

/// <summary>Whoever hears late of what others do comes to the same match as they.</summary>
public class LateCommandsTests
{
    /// <summary>
    /// Computer players against a person, on all maps at the same time: matches share nothing. Orders come late to another machine,
    /// which knows the match only by what the server says of it. Each map has its own weather, and all there
    /// is of a summer's day, on which grass burns, or of a winter's day. On these days all heroes come and cast what they can. No two have
    /// grown alike. Only where somebody learns to play computer players sleep.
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

            Battle Create(BattleHost host, bool isElsewhere)
                => MapMatch.Create(map, host, isMultiplayer: true, storms: storms, isElsewhere: isElsewhere);
        }
    }

    /// <summary>Maps teach only where everything is as easy as can be.</summary>
    [Fact]
    public void LateCommandsLeadToTheSameLesson()
    {
        var differences = MapMatch.FindMaps(map => map.tutorial).AsParallel()
            .Select(map => $"{map}: {new SyncCheck(host => CreateLesson(map, host), seed: 5, ticks: 1200).FindDifference()}").ToList();
        Assert.NotEmpty(differences);
        Assert.All(differences, found => Assert.EndsWith(": ", found));

        static Battle CreateLesson(string map, BattleHost host)
        {
            var battle = MapMatch.Create(map, host, isMultiplayer: true, complexity: AIComplexity.Easy);
            Assert.True(battle.setup.isLesson);
            return battle;
        }
    }

    /// <summary>Names what a test of a summer's day has not seen.</summary>
    private static string? FindMissing(Battle battle)
    {
        var (players, grass) = (battle.players.players, battle.currentState.grass);
        var comesFromOutside = battle.map.environment.outmapUnits.countOnMap < battle.map.points.list.Count;
        if (!comesFromOutside && !battle.network.playedCommands.Any(order => players[order.header.playerIndex].isBot))
            return "no computer player has acted";
        return Enumerable.Range(0, grass.count).Any(i => grass[i].isBurnedOut) ? null : "no grass has burned";
    }
}
