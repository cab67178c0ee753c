using System.Text.Json;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>Compares the rewards that a player got with those that the game had shown before.</summary>
internal sealed class PromisedRewardsCheck
{
    /// <summary>For each server call and type of promised reward: how many rewards were replaced by gold.</summary>
    public Dictionary<string, int> broken { get; } = [];

    /// <param name="answer">The server's answer to the call.</param>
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

    /// <summary>Whether a reward fits the promised one. If the promised one has no id, any reward of its type fits.</summary>
    private static bool IsSame(CargoTO thing, CargoTO drop)
    {
        if (!thing.IsTypeEquals(drop)) return false;
        var id = GiftKinds.Get(thing).GetId(thing);
        return id == 0 || id == GiftKinds.Get(drop).GetId(drop);
    }

    /// <summary>Finds all rewards in an answer, at any depth.</summary>
    private static IEnumerable<CargoTO> FindDrops(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => element.EnumerateObject().SelectMany(part
            => part.Name == nameof(DropItemResponseTO.slots) ? JSON.Deserialize<CargoTO[]>(part.Value.GetRawText()) ?? [] : FindDrops(part.Value)),
        JsonValueKind.Array => element.EnumerateArray().SelectMany(FindDrops),
        _ => [],
    };
}

/// <summary>Prints how often players got gold instead of the promised reward, by server call and type.</summary>
internal static class PromisedRewardsTable
{
    public static void Print(SimulatedPlayers simulatedPlayers)
    {
        Console.WriteLine("\nHow often players got gold instead of the reward that was shown (total)");
        foreach (var players in simulatedPlayers.players.GroupBy(player => player.kind))
        {
            var broken = players.SelectMany(player => player.promisedRewardsCheck.broken).GroupBy(one => one.Key, one => one.Value)
                .Select(calls => (name: calls.Key, count: calls.Sum())).OrderByDescending(calls => calls.count).ToArray();
            Console.WriteLine($"{players.Key.name,-7} {broken.Sum(calls => calls.count),6:N0} "
                + string.Join(", ", broken.Select(calls => $"{calls.name} {calls.count:N0}")));
        }
    }
}
