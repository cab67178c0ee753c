using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The door through which money leaves a balance.</summary>
public static class Payment
{
    /// <summary>Takes all prices together, or refuses when they are too much together.</summary>
    public static void Pay(this Turn turn, params Price[] prices)
    {
        var balance = turn.person.balance;
        var sums = prices.SelectMany(price => price).GroupBy(part => part.currency, part => (long)part.count)
            .Select(parts => (currency: parts.Key, amount: parts.Sum())).Where(part => part.amount > 0).ToList();
        foreach (var (currency, amount) in sums)
            if (turn.price is { } read
                && read.OfType<CostTO>().Where(part => part.currency.clientId == (int)currency).Sum(part => (long)part.currency.count) < amount)
                throw new Refusal(ErrorCode.NOT_AVAILABLE, $"The person has read another price: now this costs {amount} {currency}",
                    ErrorKey.PriceChanged);
        foreach (var (currency, amount) in sums)
            if (balance.GetValueOrDefault(currency) < amount)
                throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {amount} {currency}");
        foreach (var (currency, amount) in sums) balance[currency] -= (int)amount;
    }
}
