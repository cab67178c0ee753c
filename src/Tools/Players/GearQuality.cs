using VL2.Database;

namespace Tools.Players;

/// <summary>Measures how good the gear of a player's heroes has become.</summary>
internal sealed class GearQuality(MatchRecords records)
{
    /// <summary>How many copies of each piece are considered for the best bag.</summary>
    private const int Copies = 2;

    private static Dictionary<int, int>? best;
    private static readonly Lock bestLock = new();

    /// <summary>The highest value that each hero's bag has had.</summary>
    private readonly Dictionary<int, int> bags = [];

    /// <summary>The total value of all heroes' best bags.</summary>
    public int stars => bags.Values.Sum();

    /// <summary>The total value of all heroes' best bags, as a percentage of the maximum.</summary>
    public int percent => 100 * stars / FindBest().Values.Sum();

    public void Note(int hero, HeroInventoryGrid bag)
        => bags[hero] = Math.Max(bags.GetValueOrDefault(hero), GearOptimizer.GetScore(bag, records.gear));

    /// <summary>The highest value that the search finds for each hero's bag. Each artifact is used for one hero only.</summary>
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
                var worn = GearOptimizer.Optimize(gear.Open(hero, [], []),
                    [.. pieces, .. artifacts.Where(artifact => artifact.IsFor(hero.clientId))], gear);
                best[hero.clientId] = GearOptimizer.GetScore(gear.Open(hero, worn, []), gear);
                artifacts.RemoveAll(artifact => worn.Any(item => item.clientId == artifact.clientId));
            }
            return best;
        }
    }
}
