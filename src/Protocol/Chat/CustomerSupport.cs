namespace VL2.ServerApi;

public sealed class GetCustomerSupportInfoMsg() : ChatTO(Chat.Type.GetCustomerSupportInfo);

public sealed class CustomerSupportMessageTO
{
    public int count;
}
