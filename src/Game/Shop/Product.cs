using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>Something to buy, as players see it.</summary>
/// <param name="content">What it brings.</param>
/// <param name="price">Empty for what is free.</param>
/// <param name="Buy">Starts the purchase of the button that was pressed.</param>
public sealed record Product(CargoTO[] content, CostTO[] price, Action<CostButtonComponent> Buy)
{
    /// <summary>What it has cost before, if it is cheaper now.</summary>
    public CostTO[] oldPrice { get; init; } = [];

    /// <summary>How long it is there, if it doesn't stay.</summary>
    public Func<double>? secondsLeft { get; init; }

    /// <summary>It is dear or can't be taken back, so the player is asked first.</summary>
    public bool asks { get; init; }

    /// <summary>The player has bought all that there was.</summary>
    public bool isSold { get; init; }
}
