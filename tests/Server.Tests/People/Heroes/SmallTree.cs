using KX.Engine;
using VL2.Database;

namespace Server.Tests.People;

/// <summary>The records of the game, but hero 1 has a tree of three skills, of which the first two lead to the last.</summary>
internal static class SmallTree
{
    public const int First = 901, Second = 902, Last = 903;

    private static readonly Lazy<MatchRecords> loaded = new(Load);

    public static MatchRecords records => loaded.Value;

    private static MatchRecords Load()
    {
        var loader = new RecordLoader(ContentFolder.Of("data"), RecordClasses.ofMatches);
        var skills = new[] { First, Second, Last }.Select(id => new HeroPassiveInfo { id = id, clientId = id, levels = [new(), new(), new()] });
        var records = new MatchRecords(new RecordIndex([.. loader.Origins.Keys.OfType<DatabaseItemBase>(), .. skills], isForEverybody: true));
        records.FindHero(1)!.heroPassiveGraph = new()
        {
            grid =
            {
                width = 2, height = 2,
                items = [new() { tag = First, connections = [Last] }, new() { tag = Second, connections = [Last] }, default, new() { tag = Last }],
            },
        };
        return records;
    }
}
