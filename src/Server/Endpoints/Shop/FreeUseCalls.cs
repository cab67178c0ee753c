using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Small aids that are free a few times a day.</summary>
public static class FreeUseCalls
{
    /// <summary>For how many milliseconds after a match a player counts as having just played.</summary>
    private const long EndOfMatch = Calendar.Hour;

    public static AdVideoResponseTO Use(CallContext context, AdVideoTO request)
    {
        var use = Array.Find(context.economy.freeUses.all, use => use.codes.Contains(request.srcId))
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such free use");
        if (use.afterMatch && context.now - context.person.lastMatch > EndOfMatch)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "This is only available right after a match");
        if (!IsAvailable(context, use)) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No event has a slot machine now");
        context.person.today.Use(use);
        if (use.reward != null) return new AdVideoResponseTO { drops = [context.Grant(use.reward)] };
        return Help(context, request);
    }

    /// <summary>Records a free use of an aid if one is left today. The caller gives the reward.</summary>
    /// <returns>The reward of the aid; null if the aid can't be used now.</returns>
    internal static Reward? TryUse(CallContext context, FreeUse kind)
    {
        var use = Array.Find(context.economy.freeUses.all, use => use.reward != null && use.codes.Contains((int)kind));
        if (use == null || CountLeft(context, use) <= 0) return null;
        context.person.today.Use(use);
        return use.reward;
    }

    /// <summary>How often each aid is still free today, and its reward.</summary>
    internal static ProfileResponseTO.PlacementDataTO[] Show(CallContext context) =>
    [
        .. from use in context.economy.freeUses.all
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{use.codes[0]}",
               countRemaining = CountLeft(context, use),
               cargoes = use.reward == null ? [] : Cargoes.Of(context, use.reward),
           },
    ];

    private static bool IsAvailable(CallContext context, FreeUses.Use use)
        => !use.atMachine || context.FindParts<SlotMachinePart>().Any(part => part.isRunning);

    private static int CountLeft(CallContext context, FreeUses.Use use) => IsAvailable(context, use) ? context.person.today.CountLeft(use) : 0;

    /// <summary>Handles the aids that bring no reward of their own, such as the return of a used booster.</summary>
    private static AdVideoResponseTO Help(CallContext context, AdVideoTO request)
    {
        var answer = new AdVideoResponseTO { drops = [] };
        if (request.srcId == (int)FreeUse.Boosters) answer.boostersBurn = context.RefundAnotherBooster(request.idx);
        else if (request.srcId == (int)FreeUse.Row && int.TryParse(request.viewSource, out var hero)) context.GetHero(hero).row.Keep(request.idx);
        else if (request.srcId == (int)FreeUse.Wait) answer.drops = RecurringGiftShelf.Hasten(context, request.idx);
        else throw new RefusedException(ErrorCode.NOT_FOUND, "This free use has no effect");
        return answer;
    }
}
