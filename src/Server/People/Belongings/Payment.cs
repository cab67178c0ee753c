using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The only way in which money leaves a balance.</summary>
public static class Payment
{
    /// <summary>
    /// Takes a price from the player's balance. Throws, and takes nothing, if the player can't pay all of it or has seen a lower price.
    /// </summary>
    public static void Pay(this CallContext context, Price price)
    {
        var balance = context.person.balance;
        var sums = price.GroupBy(part => part.currency, part => (long)part.count).ToDictionary(parts => parts.Key, parts => parts.Sum());
        foreach (var (currency, amount) in sums)
            if (context.price != null && CountRead(context.price, currency) < amount)
                throw new RefusedException(ErrorCode.NOT_AVAILABLE, $"The price has changed: now this costs {amount} {currency}",
                    ErrorKey.PriceChanged);
        foreach (var (currency, amount) in sums)
            if (balance.GetValueOrDefault(currency) < amount)
                throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {amount} {currency}");
        foreach (var (currency, amount) in sums) balance[currency] -= (int)amount;
    }

    private static long CountRead(CostTO[] read, Currency currency)
        => read.OfType<CostTO>().Where(part => part.currency.clientId == (int)currency).Sum(part => (long)part.currency.count);
}
