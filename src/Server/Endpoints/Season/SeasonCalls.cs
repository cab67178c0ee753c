using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Both roads of the season together.</summary>
public static class SeasonCalls
{
    /// <summary>As one drop: it is opened as a whole. The free points of the day come first, since they can lead to a step.</summary>
    public static DropItemResponseListTO TakeAll(Turn turn)
    {
        var loot = new Loot(turn);
        if (FreeUseCalls.UseWhatIsLeft(turn, FreeUse.PassPoints) is { } points) loot.Add(points);
        TrophyRoad.TakeAll(turn, loot);
        StepRoad.OfSeason(turn).TakeAll(loot);
        return new() { drops = loot.isEmpty ? [] : [loot.ToRecord()] };
    }

    internal static SeasonProgressTO Show(Turn turn)
    {
        var season = turn.person.season;
        var next = new NextPassShelf().GetProducts(turn).Select(pass => ProductRecords.Of(turn, pass)).ToArray();
        return new()
        {
            bestRating = season.bestRating,
            roadTaken = [.. season.roadTaken],
            hasPass = season.hasPass,
            freeTaken = [.. season.freeTaken],
            passTaken = [.. season.passTaken],
            nextPass = Array.Find(next, pass => pass.levels == 0),
            nextPassWithLevels = Array.Find(next, pass => pass.levels > 0),
        };
    }
}
