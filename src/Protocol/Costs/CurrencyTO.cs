namespace VL2.ServerApi;

/// <summary>The currencies. Game and servers share these numbers.</summary>
public enum Currency
{
    None = 0,
    Gold = 1,
    Gems = 2,
    Runes = 3,
    SpareParts = 4,
    LiveActivityToken = 5,
}

/// <summary>An amount of one currency.</summary>
public record struct CurrencyTO
{
    public int clientId;
    public int count;

    /// <summary>The event to which the amount is limited; 0 for none.</summary>
    public int subtype;

    public CurrencyTO(Currency currency, int count, int subtype = 0) => (clientId, this.count, this.subtype) = ((int)currency, count, subtype);

    public readonly bool IsEmpty => clientId == 0;

    /// <summary>Lists the currencies whose amount is above 0, for older records that have a field for each currency.</summary>
    /// <param name="counts">The amounts in the order of <see cref="Currency"/>, starting with gold.</param>
    internal static CurrencyTO[] List(params IEnumerable<int> counts)
        => [.. counts.Select((count, index) => new CurrencyTO(Currency.Gold + index, count)).Where(currency => currency.count > 0)];
}
