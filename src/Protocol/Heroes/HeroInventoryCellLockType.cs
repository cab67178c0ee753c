namespace VL2.ServerApi;

public enum HeroInventoryCellLockType
{
    None,
    Permanent,
    Purchase,
    Item,
}
