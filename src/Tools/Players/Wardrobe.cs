using VL2.Database;

namespace Tools.Players;

/// <summary>How good the bags of somebody's heroes have become.</summary>
internal sealed class Wardrobe(MatchRecords records)
{
    /// <summary>How many equal pieces a good bag has at most.</summary>
    private const int Copies = 2;

    private static Dictionary<int, int>? best;
    private static readonly Lock bestLock = new();

    /// <summary>For each hero the most that their bag has ever been worth.</summary>
    private readonly Dictionary<int, int> bags = [];

    /// <summary>What the best bags of all heroes are worth together.</summary>
    public int stars => bags.Values.Sum();

    /// <summary>What the bags of all heroes are worth, in percent of the most that they could be.</summary>
    public int percent => 100 * stars / FindBest().Values.Sum();

    public void Note(int hero, HeroInventoryGrid bag) => bags[hero] = Math.Max(bags.GetValueOrDefault(hero), GearSearch.Weigh(bag, records.gear));

    /// <summary>The most that each hero's bag can be worth. There is one of each artifact, so not every hero can have the best ones.</summary>
    private Dictionary<int, int> FindBest()
    {
        lock (bestLock)
        {
            if (best != null) return best;
            var gear = records.gear;
            var artifacts = gear.all.OfType<ArtifactInfo>().ToList();
            HeroInventoryItemInfo[] pieces = [.. gear.all.Where(piece => piece is { rarity: HeroInventoryItemRarity.LEGENDARY, weight: > 0 })
                .SelectMany(piece => Enumerable.Repeat(piece, Copies))];
            best = [];
            foreach (var hero in records.Get<HeroInfo>(hero => hero.clientId > 0).DistinctBy(hero => hero.clientId))
            {
                var worn = GearSearch.Lay(gear.Open(hero, [], []), [.. pieces, .. artifacts.Where(artifact => artifact.IsFor(hero.clientId))], gear);
                best[hero.clientId] = GearSearch.Weigh(gear.Open(hero, worn, []), gear);
                artifacts.RemoveAll(artifact => worn.Any(item => item.clientId == artifact.clientId));
            }
            return best;
        }
    }
}
