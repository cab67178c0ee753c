namespace VL2.ServerApi;

/// <summary>Count of customer-support messages.</summary>
public sealed class CustomerSupportMessageTO
{
    public int count;
}
