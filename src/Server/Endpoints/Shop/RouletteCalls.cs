using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The daily wheel of the market.</summary>
public static class RouletteCalls
{
    public static RouletteResponseTO Begin(Turn turn)
    {
        var (rules, today) = (turn.economy.roulette, turn.person.today.roulette);
        return new()
        {
            cargoes = [.. rules.fields.Select(field => Cargoes.Of(turn, field.reward, isTaken: today.isTaken)[0])],
            chances = [.. rules.fields.Select(field => field.percent / 100f)],
            drawn = [.. today.drawn],
            isTaken = today.isTaken,
            nextPrice = today.GetNextPrice(rules)?.Show(),
        };
    }

    public static RouletteSpinResponseTO Spin(Turn turn)
    {
        var (rules, today) = (turn.economy.roulette, turn.person.today.roulette);
        var paid = today.GetNextPrice(rules);
        return new()
        {
            index = today.Spin(turn),
            step = today.drawn.Count,
            gems = paid!.CountOf<Gems>(),
            nextGems = today.GetNextPrice(rules)?.CountOf<Gems>() ?? 0,
        };
    }

    /// <summary>Gives one of the prizes that the wheel has drawn.</summary>
    public static RouletteCloseResponseTO End(Turn turn, IdTO request) => new() { drop = turn.person.today.roulette.Take(turn, request.id) };
}
