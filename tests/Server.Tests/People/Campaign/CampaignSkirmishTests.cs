using Server.Tests.Battles.Played;
using VL2.Database;

namespace Server.Tests.People;

public sealed class CampaignSkirmishTests
{
    /// <summary>The same troublemakers also return when the player has become stronger, then together with others.</summary>
    [Fact]
    public void TroublemakersReturnAfterAllOthersHaveAppeared()
    {
        foreach (var campaign in SeededMatch.records.Get<CampaignMapInfo>())
            foreach (var place in campaign.skirmishes)
                for (var person = 1; person <= 50; person++)
                {
                    var all = Enumerable.Range(0, 15).Select(victories => new CampaignSkirmish(campaign, place, victories, person)).ToArray();
                    Check(all, place, row => row.heroes, battle => battle.hero);
                    Check(all, place, row => row.maps, battle => battle.map);
                }
    }

    private static void Check<T>(CampaignSkirmish[] all, SkirmishPlace place, Func<SkirmishRow, T[]> getChoices, Func<CampaignSkirmish, T> choose)
    {
        var met = new List<T>();
        foreach (var battle in all)
        {
            var next = choose(battle);
            Assert.All(getChoices(place.rows[int.Min(battle.victories, place.rows.Length - 1)]),
                other => Assert.True(met.LastIndexOf(next) <= met.LastIndexOf(other), $"{next} comes again, and {other} still waits"));
            met.Add(next);
        }
    }
}
