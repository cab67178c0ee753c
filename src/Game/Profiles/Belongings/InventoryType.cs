namespace VL2.Profiles;

public enum InventoryType
{
    Hidden = 0,
    Bag = 1,
    Processing = 2,
}
