namespace VL2.ServerApi;

/// <summary>The symbols on the reels of a merchant's slot machine.</summary>
public enum RollDataType
{
    None = 0,
    Gold = 1,
    Gems = 2,
    Chest = 3,
    Runes = 4,

    /// <summary>A piece of the slot machine's prize.</summary>
    Skin = 5,

    /// <summary>A symbol that stands for any other.</summary>
    Wild = 6,
}

/// <summary>
/// The result of a spin: a symbol, and how many reels show it, counted from the left. Server and game evaluate a spin in the same way.
/// </summary>
public readonly record struct SpinResult(RollDataType symbol, int alike)
{
    public static SpinResult Read(params ReadOnlySpan<RollDataType> shown)
    {
        var (symbol, alike) = (RollDataType.Wild, 0);
        foreach (var next in shown)
        {
            if (next != RollDataType.Wild && symbol != RollDataType.Wild && next != symbol) break;
            if (next != RollDataType.Wild) symbol = next;
            alike++;
        }
        return new(symbol == RollDataType.Wild ? RollDataType.Skin : symbol, alike); // if all symbols are wild, they count as pieces of the prize
    }
}

/// <summary>The response to one spin of a slot machine.</summary>
public sealed class MerchantsShopRollResponseTO : ModelTO
{
    public int[]? indexes;
    public DropItemResponseTO? drop;
}
