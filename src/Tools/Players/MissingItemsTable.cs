using Server;
using Server.People;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>
/// Shows how many cards lack only gold for their next level, and how many looks, borders and kinds of gear players still lack after almost a year.
/// </summary>
internal sealed class MissingItemsTable(SimulatedPlayers simulatedPlayers)
{
    private const int Late = 50;
    private static readonly int[] weeks = [3, 10, 18, Late];

    private readonly Dictionary<PlayerKind, List<int>> waiting = [];
    private readonly Dictionary<PlayerKind, string> lacking = [];

    /// <summary>Records what the players lack, at the end of certain weeks.</summary>
    public void Note(int day)
    {
        if (day % 7 > 0 || !weeks.Contains(day / 7)) return;
        foreach (var players in simulatedPlayers.players.GroupBy(player => player.kind))
        {
            if (!waiting.TryGetValue(players.Key, out var counts)) waiting[players.Key] = counts = [];
            counts.Add(players.Select(CountWaiting).Median());
            if (day / 7 == Late) lacking[players.Key] = DescribeLacking([.. players.Select(player => player.CreateContext())]);
        }
    }

    public void Print()
    {
        if (waiting.Count == 0) return;
        var reached = string.Join(", ", weeks.Take(waiting.Values.First().Count));
        Console.WriteLine($"\nCards that lack only the gold for the next level, at the end of weeks {reached}");
        foreach (var (kind, counts) in waiting)
            Console.WriteLine($"{kind.name,-7} {string.Join(' ', counts.Select(count => $"{count,3}"))}{lacking.GetValueOrDefault(kind)}");
    }

    private static int CountWaiting(Player player) => player.person.cards.Count(card => card.GetLevels(player.economy).FirstOrDefault() is { } next
        && card.copies >= next.copies && player.GetBalance(Currency.Gold) < next.gold);

    private static string DescribeLacking(CallContext[] people)
    {
        DatabaseManager.LoadIfNeeded();
        var records = people[0].server.records;
        SkinDefinition[] looks = [.. SkinDefinition.GetAll(records)];
        AvatarBorderInfo[] borders = [.. DatabaseManager.GetFiltered<AvatarBorderInfo>()];
        return $" | Not yet owned: {Count(looks.Where(skinDefinition => skinDefinition.substituteFor == 0), HasLook)} looks, "
            + $"{Count(borders, (context, border) => context.HasBorder(border.clientId))} frames, "
            + $"{Count(records.gear.all, (context, piece) => context.person.gearKinds.Contains(piece.clientId))} kinds of gear";

        string Count<T>(IEnumerable<T> all, Func<CallContext, T, bool> has)
            => $"{people.Select(context => all.Count(thing => !has(context, thing))).Median()} of {all.Count()}";

        // A copy of the look counts as well.
        bool HasLook(CallContext context, SkinDefinition skinDefinition) => Array.Exists(looks, other => context.person.wardrobe.Has(other)
            && (other.type, other.owner) == (skinDefinition.type, skinDefinition.owner)
            && (other.index == skinDefinition.index || other.substituteFor == skinDefinition.index));
    }
}
