namespace VL2.ServerApi;

/// <summary>An amount of one currency.</summary>
public struct CurrencyTO
{
    public int clientId;
    public int count;
    public int subtype;
}
