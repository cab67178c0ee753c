namespace VL2.ServerApi;

/// <summary>A store product.</summary>
public class InAppTO : ModelTO
{
    public string? id;
    public string? productAlias;
    public byte type;
    public string? price;
}
