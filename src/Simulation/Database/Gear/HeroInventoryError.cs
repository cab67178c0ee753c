namespace VL2.Database;

/// <summary>Why a piece can't lie somewhere.</summary>
[Flags]
public enum HeroInventoryError : byte
{
    None = 0,
    OutOfBounds = 2,
    PermanentItem = 4,
    LockedCell = 8,
}
