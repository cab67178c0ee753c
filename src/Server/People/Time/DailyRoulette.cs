using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The prizes that the daily wheel has drawn for a player, who can take one of them.</summary>
public sealed class DailyRoulette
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
    internal int Spin(CallContext context)
    {
        var rules = context.economy.roulette;
        context.Pay(GetNextPrice(rules) ?? throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The wheel can be spun again tomorrow"));
        drawn.Add(Array.IndexOf(rules.fields, context.chance.Draw(rules.fields, field => field.percent)));
        return drawn[^1];
    }

    internal DropItemResponseTO Take(CallContext context, long field)
    {
        if (isTaken) throw new RefusedException(ErrorCode.ALREADY_HAVE, "The player has already taken a prize of the wheel today");
        var won = GetDrawn(context).FirstOrDefault(place => place.Index == field).Item
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The wheel hasn't stopped there");
        isTaken = true;
        return context.Grant(won.reward);
    }

    /// <summary>Called when the day is over. Players who haven't taken any of the drawn prizes get the rarest of them.</summary>
    internal void End(CallContext context)
    {
        if (isTaken || GetDrawn(context).Select(place => place.Item).MinBy(field => field.percent) is not { } won) return;
        var grant = RewardGrant.For(context, FeatureId.Shop);
        grant.Add(won.reward);
        context.person.news.drops.AddRange(grant.ToDrops());
    }

    /// <summary>The fields at which the wheel has stopped, except those that no longer exist.</summary>
    private IEnumerable<(int Index, Wheel.WheelField Item)> GetDrawn(CallContext context)
        => context.economy.roulette.fields.Index().Where(place => drawn.Contains(place.Index));
}
