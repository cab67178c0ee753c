namespace VL2.ServerApi;

/// <summary>An owned item.</summary>
public class ItemTO
{
    public long id;
}
