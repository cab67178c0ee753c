namespace VL2.ServerApi;

/// <summary>One content item: a type and the item of that type.</summary>
public sealed class LiveActivityContentItemTO : ModelTO
{
    public ContentType type;
    public LiveActivityContentItemBase? item;
}
