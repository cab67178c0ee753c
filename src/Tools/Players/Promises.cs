using System.Text.Json;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>Holds what somebody was shown before they took or bought it against what came.</summary>
internal sealed class Promises
{
    /// <summary>How many things have turned out to be gold, by the call that brought it and by what they were.</summary>
    public Dictionary<string, int> broken { get; } = [];

    /// <param name="answer">The answer to the call.</param>
    public void Check(Call call, CargoTO[] shown, string answer)
    {
        using var document = JsonDocument.Parse(answer);
        var came = FindDrops(document.RootElement.GetProperty("data")).ToArray();
        if (!Array.Exists(came, IsGold)) return;
        foreach (var thing in shown)
            if (!IsGold(thing) && !Array.Exists(came, drop => IsSame(thing, drop)))
                broken[$"{call.path} {(GiftType)thing.type}"] = broken.GetValueOrDefault($"{call.path} {(GiftType)thing.type}") + 1;
    }

    private static bool IsGold(CargoTO cargo) => cargo.currency.clientId == (int)Currency.Gold;

    /// <summary>Whether what has come is what was shown. A thing without a number was left to chance.</summary>
    private static bool IsSame(CargoTO thing, CargoTO drop)
    {
        if (!thing.IsTypeEquals(drop)) return false;
        var id = GiftTable.Get(thing).GetId(thing);
        return id == 0 || id == GiftTable.Get(drop).GetId(drop);
    }

    /// <summary>All things that an answer brings, wherever they stand in it.</summary>
    private static IEnumerable<CargoTO> FindDrops(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => element.EnumerateObject().SelectMany(part
            => part.Name == nameof(DropItemResponseTO.slots) ? JSON.Deserialize<CargoTO[]>(part.Value.GetRawText()) ?? [] : FindDrops(part.Value)),
        JsonValueKind.Array => element.EnumerateArray().SelectMany(FindDrops),
        _ => [],
    };
}

/// <summary>Tells how often people were shown a thing and got only gold, by which call, and what it was.</summary>
internal static class PromisesTable
{
    public static void Print(Town town)
    {
        Console.WriteLine("\nRewards that were shown as a thing and became gold, all people together");
        foreach (var players in town.players.GroupBy(player => player.kind))
        {
            var broken = players.SelectMany(player => player.promises.broken).GroupBy(one => one.Key, one => one.Value)
                .Select(calls => (name: calls.Key, count: calls.Sum())).OrderByDescending(calls => calls.count).ToArray();
            Console.WriteLine($"{players.Key.name,-7} {broken.Sum(calls => calls.count),6:N0} "
                + string.Join(", ", broken.Select(calls => $"{calls.name} {calls.count:N0}")));
        }
    }
}
