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
    internal static CurrencyTO[] List(int gold, int gems, int runes, int spareParts, int liveActivitiesTokens = 0)
    {
        CurrencyTO[] all =
        [
            new(Currency.Gold, gold), new(Currency.Gems, gems), new(Currency.Runes, runes), new(Currency.SpareParts, spareParts),
            new(Currency.LiveActivityToken, liveActivitiesTokens),
        ];
        return Array.FindAll(all, currency => currency.count > 0);
    }
}
