using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class TrophyTests
{
    private const int GoldenEgg = 1, Signpost = 3, WoodenSword = 5, Lantern = 13, Rosette = 19;

    private readonly PlayerSimulation simulation = new();

    private long[] trophies => [.. simulation.profile.things!.things!.Select(thing => thing.id)];

    private long[] showcase => [.. simulation.profile.things!.slots!.Select(slot => slot.objId)];

    /// <summary>Trophies are also given for what was reached before they existed.</summary>
    [Fact]
    public void TrophiesForEarlierAchievementsAreGivenOnce()
    {
        var valley = simulation.player.server.records.Get<CampaignMapInfo>(campaign => campaign.groupId == 1).Single().maps;
        simulation.Change(person => person.campaign.stars = valley.Skip(1).ToDictionary(map => map.mapInfo!.mapId, _ => 1));
        simulation.PassDays(1);
        Assert.Empty(trophies);

        simulation.Change(person => person.campaign.stars[valley[0].mapInfo!.mapId] = 4);
        simulation.Change(person => person.quests.achievements[0] = 1);
        simulation.Change(person => person.statistic.total.rating = 450);
        simulation.PassDays(1);
        Assert.Equal([GoldenEgg, WoodenSword, Lantern], trophies);

        simulation.Change(person => person.campaign.stars = valley.ToDictionary(map => map.mapInfo!.mapId, map => map.maxMedals));
        simulation.PassDays(1);
        Assert.Equal([GoldenEgg, WoodenSword, Lantern, Signpost], trophies);
        var gold = simulation[Currency.Gold];
        simulation.PassDays(1);
        Assert.Equal((4, gold), (trophies.Length, simulation[Currency.Gold]));
    }

    [Fact]
    public void FirstPlaceInAHeroLeagueGivesTheRosette()
    {
        simulation.Change(
            person => person.heroes[0].league = new() { week = HeroLeague.GetWeek(simulation.player.server.Begin(person)), tokens = 10_000 });
        simulation.PassDays(7);
        Assert.Equal([Rosette], trophies);
    }

    [Fact]
    public void TrophyFillsOneShowcaseSlotThatOtherPlayersSee()
    {
        simulation.Do(context => context.Grant([new Trophy { id = 1 }, new Trophy { id = 2 }]));
        Put(1, 0);
        Put(2, 2);
        Put(1, 2);
        Assert.Equal([0, 0, 1], showcase);
        Put(2, 0);
        var seen = new PlayerSimulation(simulation).player.Call(Calls.Profile.GetOtherPlayer, new IdTO { id = simulation.player.id }).things!;
        Assert.Equal([2, 0, 1], seen.slots!.Select(slot => slot.objId));
        Assert.Equal([1, 2], seen.things!.Select(thing => thing.id));

        foreach (var (trophy, place, error) in new[] { (3, 0, ErrorCode.NOT_AVAILABLE), (0, 0, ErrorCode.NOT_AVAILABLE), (1, 3, ErrorCode.NOT_FOUND),
            (1, -1, ErrorCode.NOT_FOUND) })
            Assert.Equal(error, simulation.player.Fail(Calls.Profile.SetSlot, new ProfileSetIntoSlotTO { objId = trophy, slotId = place }));
    }

    private void Put(long trophy, int place)
        => simulation.player.Call(Calls.Profile.SetSlot, new ProfileSetIntoSlotTO { objId = trophy, slotId = place });
}
