using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;

namespace Maps.Tests;

public class EverySkillTests
{
    /// <summary>Everybody casts all that there is, again and again.</summary>
    [Theory]
    [MemberData(nameof(Decks.all), MemberType = typeof(Decks))]
    public void EverySkillLeadsToTheSameMatchForEverybody(string deck)
    {
        List<Battle> runs = [];
        Assert.Null(new SyncCheck(Create, seed: 6, ticks: 900).FindDifference());
        Assert.Empty(Decks.FindUnused(runs[0]));

        Battle Create(BattleHost host)
        {
            var createModule = host.createModule;
            host.createModule = (slot, battle) => slot == ModuleSlot.Performance ? new RestlessHeroes(battle) : createModule(slot, battle);
            runs.Add(MapMatch.Create("maps/two-fords", host, isMultiplayer: true, deck: deck));
            return runs[^1];
        }
    }
}
