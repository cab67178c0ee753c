namespace VL2.ServerApi;

public class ItemTO
{
    public long id;
}

public sealed class ArtifactItemTO : ItemTO
{
    public int sprayPrice;
    public int clientId;
}

public sealed class InventoryResponseTO : ModelTO
{
    public ItemTO[]? items;
    public ItemTO[]? waitItems;
    public int itemsMax;
    public int buySlotPrice;
}

public sealed class InventoryPutOnTO : ModelTO
{
    public int heroId;
    public long id;
}

public sealed class InventoryTakeOffTO : ModelTO
{
    public long id;
}

public sealed class InventorySprayTO : ModelTO
{
    public long id;
}

public sealed class InventorySprayResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}

/// <summary>The empty request for a <see cref="UserItemStorageTO"/>.</summary>
public sealed class UserInventoryStorageRequestTO : ModelTO;

/// <summary>The gear that no hero wears.</summary>
public sealed class UserItemStorageTO : ModelTO
{
    public UserItemTO[]? items;

    public struct UserItemTO
    {
        public int clientId;
        public int count;
        public long changeTs;
    }
}
