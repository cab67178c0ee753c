using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What the wheel of the day has drawn for somebody. One of these prizes is theirs.</summary>
public sealed class RouletteTurns
{
    /// <summary>The fields at which the wheel has stopped, by their numbers.</summary>
    public List<int> drawn = [];
    public bool isTaken;

    /// <summary>What the next turn costs; null if there is none any more today.</summary>
    public Price? GetNextPrice(Roulette rules)
    {
        if (isTaken) return null;
        return drawn.Count == 0 ? [] : rules.further.ElementAtOrDefault(drawn.Count - 1);
    }

    /// <returns>The field at which it has stopped.</returns>
    internal int Spin(Turn turn)
    {
        var rules = turn.economy.roulette;
        turn.Pay(GetNextPrice(rules) ?? throw new Refusal(ErrorCode.NOT_AVAILABLE, "The wheel turns again tomorrow"));
        drawn.Add(Array.IndexOf(rules.fields, turn.chance.Draw(rules.fields, field => field.percent)));
        return drawn[^1];
    }

    internal DropItemResponseTO Take(Turn turn, long field)
    {
        if (isTaken) throw new Refusal(ErrorCode.ALREADY_HAVE, "Only one of them is theirs");
        var won = GetDrawn(turn).FirstOrDefault(place => place.Index == field).Item
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "The wheel hasn't stopped there");
        isTaken = true;
        return turn.Grant(won.reward);
    }

    /// <summary>The day is over. Whoever has left all prizes there gets the rarest.</summary>
    internal void End(Turn turn)
    {
        if (!isTaken && GetDrawn(turn).Select(place => place.Item).MinBy(field => field.percent) is { } won)
            turn.person.news.drops.Add(turn.Grant(won.reward));
    }

    /// <summary>The fields that were drawn. A new version of the game can have taken some of them away since then.</summary>
    private IEnumerable<(int Index, Wheel.Field Item)> GetDrawn(Turn turn)
        => turn.economy.roulette.fields.Index().Where(place => drawn.Contains(place.Index));
}
