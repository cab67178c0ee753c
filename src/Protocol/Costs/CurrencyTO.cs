namespace VL2.ServerApi;

/// <summary>An amount of one currency.</summary>
public record struct CurrencyTO
{
    public int clientId;
    public int count;

    /// <summary>Tells tokens of different events apart; 0 for everything else.</summary>
    public int subtype;

    public CurrencyTO(Currency currency, int count, int subtype = 0) => (clientId, this.count, this.subtype) = ((int)currency, count, subtype);

    public readonly bool IsEmpty => clientId == 0;

    /// <summary>Only what there is of each. Some answers have a field for each currency instead of a list.</summary>
    /// <param name="counts">In the order of <see cref="Currency"/>.</param>
    internal static CurrencyTO[] List(params IEnumerable<int> counts)
        => [.. counts.Select((count, index) => new CurrencyTO(Currency.Gold + index, count)).Where(currency => currency.count > 0)];
}
