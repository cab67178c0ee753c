using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Small aids that are free a few times a day.</summary>
public static class FreeUseCalls
{
    /// <summary>For how many milliseconds after a match a player counts as having just played.</summary>
    private const long EndOfMatch = Calendar.Hour;

    public static AdVideoResponseTO Use(Turn turn, AdVideoTO request)
    {
        var use = Array.Find(turn.economy.freeUses.all, use => use.codes.Contains(request.srcId))
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "This gives nothing");
        if (use.afterMatch && turn.now - turn.person.lastMatch > EndOfMatch)
            throw new Refusal(ErrorCode.NOT_AVAILABLE, "This is for players who have just played");
        if (!IsThere(turn, use)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "The machine isn't there");
        turn.person.today.Use(use);
        if (use.reward != null) return new AdVideoResponseTO { drops = [turn.Grant(use.reward)] };
        return Help(turn, request);
    }

    /// <summary>Records a free use of an aid if one is left today. The caller gives the reward.</summary>
    /// <returns>The reward of the aid; null if the aid can't be used now.</returns>
    internal static Reward? UseWhatIsLeft(Turn turn, FreeUse kind)
    {
        var use = Array.Find(turn.economy.freeUses.all, use => use.reward != null && use.codes.Contains((int)kind));
        if (use == null || CountLeft(turn, use) <= 0) return null;
        turn.person.today.Use(use);
        return use.reward;
    }

    /// <summary>How often each aid is still free today, and its reward.</summary>
    internal static ProfileResponseTO.PlacementDataTO[] Show(Turn turn) =>
    [
        .. from use in turn.economy.freeUses.all
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{use.codes[0]}",
               countRemaining = CountLeft(turn, use),
               cargoes = use.reward == null ? [] : Cargoes.Of(turn, use.reward),
           },
    ];

    private static bool IsThere(Turn turn, FreeUses.Use use) => !use.atMachine || turn.FindParts<ReelsPart>().Any(part => part.isGoingOn);

    private static int CountLeft(Turn turn, FreeUses.Use use) => IsThere(turn, use) ? turn.person.today.CountLeft(use) : 0;

    /// <summary>Handles the aids that bring no reward of their own, such as the return of a used booster.</summary>
    private static AdVideoResponseTO Help(Turn turn, AdVideoTO request)
    {
        var answer = new AdVideoResponseTO { drops = [] };
        if (request.srcId == (int)FreeUse.Boosters) answer.boostersBurn = turn.SpareOneMoreBooster(request.idx);
        else if (request.srcId == (int)FreeUse.Row && int.TryParse(request.viewSource, out var hero)) turn.GetHero(hero).row.Keep(request.idx);
        else if (request.srcId == (int)FreeUse.Wait) answer.drops = ReturningShelf.Hasten(turn, request.idx);
        else throw new Refusal(ErrorCode.NOT_FOUND, "This helps nobody");
        return answer;
    }
}
