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

    /// <summary>A picture that stands for any other.</summary>
    Wild = 6,
}

/// <summary>
/// What reels show side by side: so many of them are alike, counted from the left. The server and the game read it in the same way.
/// </summary>
public readonly record struct RollRow(RollDataType symbol, int alike)
{
    public static RollRow Read(params ReadOnlySpan<RollDataType> shown)
    {
        var (symbol, alike) = (RollDataType.Wild, 0);
        foreach (var next in shown)
        {
            if (next != RollDataType.Wild && symbol != RollDataType.Wild && next != symbol) break;
            if (next != RollDataType.Wild) symbol = next;
            alike++;
        }
        return new(symbol == RollDataType.Wild ? RollDataType.Skin : symbol, alike); // nothing but wild ones are the best there is
    }
}

/// <summary>Answer of one slot-machine spin.</summary>
public sealed class MerchantsShopRollResponseTO : ModelTO
{
    public int[]? indexes;
    public DropItemResponseTO? drop;
}
