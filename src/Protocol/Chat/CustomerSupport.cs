namespace VL2.ServerApi;

public sealed class GetCustomerSupportInfoMsg() : ChatTO(Chat.Type.GetCustomerSupportInfo);

/// <summary>Count of customer-support messages.</summary>
public sealed class CustomerSupportMessageTO
{
    public int count;
}
