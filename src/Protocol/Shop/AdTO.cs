namespace VL2.ServerApi;

/// <summary>Revenue report of an advert.</summary>
public sealed class AdTO : ModelTO
{
    public string? revenue;
    public string? precision;
}
