namespace VL2.ServerApi;

/// <summary>A product of the catalogue.</summary>
public class ProductTO : InAppTO
{
    public int clientId;
    public string? idSale;
    public bool enabled;
}
