using VL2.ServerApi;
using Amount = (VL2.ServerApi.Currency currency, int subtype, int count);

namespace VL2.Profiles;

/// <summary>Amounts of currencies, such as a price, a reward or a balance.</summary>
public readonly struct CostResources : IEquatable<CostResources>
{
    /// <summary>Sorted by currency and subtype. Each combination occurs at most once, and never with 0.</summary>
    private readonly Amount[]? amounts;

    public CostResources(params IEnumerable<Amount> amounts) => this.amounts =
    [
        .. amounts.GroupBy(amount => (amount.currency, amount.subtype), amount => amount.count)
            .Select(same => (same.Key.currency, same.Key.subtype, count: same.Sum()))
            .Where(amount => amount.count != 0).OrderBy(amount => amount.currency).ThenBy(amount => amount.subtype),
    ];

    public CostResources(Currency currency, int count, int subtype = 0) : this((currency, subtype, count)) { }

    public CostResources(int gold, int gems, int runes = 0, int spareParts = 0) : this(
        (Currency.Gold, 0, gold), (Currency.Gems, 0, gems), (Currency.Runes, 0, runes), (Currency.SpareParts, 0, spareParts))
    { }

    /// <summary>Converts the server's amounts. Currencies unknown to this version of the game are left out.</summary>
    public CostResources(params IEnumerable<CurrencyTO> currencies) : this(
        from currency in currencies
        where CurrencyInfo.Find(currency.clientId) != null
        select ((Currency)currency.clientId, currency.subtype, currency.count))
    { }

    public CostResources(params IEnumerable<CostTO> costs) : this(costs.Select(cost => cost.currency)) { }

    public CostResources(params IEnumerable<CargoTO> cargoes) : this(cargoes.Select(cargo => cargo.currency)) { }

    public int gold => Get(Currency.Gold);

    public int gems => Get(Currency.Gems);

    public int runes => Get(Currency.Runes);

    /// <summary>Whether no amount is positive. Differences can contain negative amounts.</summary>
    public bool AreAllZero => !HasAnyGreaterThanZero;

    public bool HasAnyGreaterThanZero => Array.Exists(all, amount => amount.count > 0);

    private Amount[] all => amounts ?? [];

    public int Get(Currency currency, int subtype = 0)
        => Array.Find(all, amount => amount.currency == currency && amount.subtype == subtype).count;

    /// <summary>Converts the positive amounts to the server's format.</summary>
    public CurrencyTO[] ToCurrencies()
        => [.. all.Where(amount => amount.count > 0).Select(amount => new CurrencyTO(amount.currency, amount.count, amount.subtype))];

    public CostTO[] ToCostArray() => Array.ConvertAll(ToCurrencies(), currency => new CostTO { currency = currency });

    public static bool operator ==(CostResources one, CostResources other) => one.Equals(other);

    public static bool operator !=(CostResources one, CostResources other) => !one.Equals(other);

    public bool Equals(CostResources other) => all.AsSpan().SequenceEqual(other.all);

    public override bool Equals(object? other) => other is CostResources resources && Equals(resources);

    public override int GetHashCode() => all.Aggregate(0, HashCode.Combine);

    public override string ToString()
        => all.Length == 0 ? "All Zero" : string.Join(", ", all.Select(amount => $"{amount.currency}:{amount.count}"));
}
