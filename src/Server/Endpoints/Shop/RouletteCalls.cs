using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The daily wheel of the market.</summary>
public static class RouletteCalls
{
    public static RouletteResponseTO Begin(CallContext context)
    {
        var (rules, today) = (context.economy.roulette, context.person.today.roulette);
        return new()
        {
            cargoes = [.. rules.fields.Select(field => Cargoes.Of(context, field.reward, isTaken: today.isTaken)[0])],
            chances = [.. rules.fields.Select(field => field.percent / 100f)],
            drawn = [.. today.drawn],
            isTaken = today.isTaken,
            nextPrice = today.GetNextPrice(rules)?.Show(),
        };
    }

    public static RouletteSpinResponseTO Spin(CallContext context)
    {
        var (rules, today) = (context.economy.roulette, context.person.today.roulette);
        var paid = today.GetNextPrice(rules);
        return new()
        {
            index = today.Spin(context),
            step = today.drawn.Count,
            gems = paid!.CountOf<Gems>(),
            nextGems = today.GetNextPrice(rules)?.CountOf<Gems>() ?? 0,
        };
    }

    /// <summary>Gives one of the prizes that the wheel has drawn.</summary>
    public static RouletteCloseResponseTO End(CallContext context, IdTO request)
        => new() { drop = context.person.today.roulette.Take(context, request.id) };
}
