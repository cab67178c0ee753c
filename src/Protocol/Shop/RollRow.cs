namespace VL2.ServerApi;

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
