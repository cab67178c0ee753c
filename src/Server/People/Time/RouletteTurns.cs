using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The prizes that the daily wheel has drawn for a player, who can take one of them.</summary>
public sealed class RouletteTurns
{
    /// <summary>The indices of the fields at which the wheel has stopped.</summary>
    public List<int> drawn = [];
    public bool isTaken;

    /// <summary>The price of the next spin; null if there is none left today.</summary>
    public Price? GetNextPrice(Roulette rules)
    {
        if (isTaken) return null;
        return drawn.Count == 0 ? [] : rules.further.ElementAtOrDefault(drawn.Count - 1);
    }

    /// <returns>The index of the field at which the wheel has stopped.</returns>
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

    /// <summary>Called when the day is over. Players who haven't taken any of the drawn prizes get the rarest of them.</summary>
    internal void End(Turn turn)
    {
        if (!isTaken && GetDrawn(turn).Select(place => place.Item).MinBy(field => field.percent) is { } won)
            turn.person.news.drops.Add(turn.Grant(won.reward));
    }

    /// <summary>The fields at which the wheel has stopped, except those that no longer exist.</summary>
    private IEnumerable<(int Index, Wheel.Field Item)> GetDrawn(Turn turn)
        => turn.economy.roulette.fields.Index().Where(place => drawn.Contains(place.Index));
}
