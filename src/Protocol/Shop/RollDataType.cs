namespace VL2.ServerApi;

/// <summary>What stands on the reels of a merchant's machine.</summary>
public enum RollDataType
{
    None = 0,
    Gold = 1,
    Gems = 2,
    Chest = 3,
    Runes = 4,

    /// <summary>A piece of what nobody sells.</summary>
    Skin = 5,

    /// <summary>It stands for any other.</summary>
    Wild = 6,
}
