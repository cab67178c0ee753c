using KX.Content;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>What opens the second side of a road.</summary>
/// <param name="content">The pass itself, and what the player gets with it at once.</param>
/// <param name="atOnce">How many rewards come with it at once.</param>
/// <param name="Buy">Starts the purchase of the button that was pressed.</param>
public sealed record RoadOffer(LocalizationKey title, CargoTO[] content, int atOnce, CostTO[] price, Action<CostButtonComponent> Buy)
{
    public PictureId sign { get; init; }

    /// <summary>What it is good for, if that isn't the second side of a road.</summary>
    public LocalizationKey words { get; init; }

    /// <summary>So many more points each victory brings with it.</summary>
    public int morePoints { get; init; }

    /// <summary>And so many more tokens of its event.</summary>
    public int moreTokens { get; init; }

    /// <summary>What can be taken as soon as it is bought, where there is room to show it. Otherwise only its number is told.</summary>
    public CargoTO[] waiting { get; init; } = [];

    /// <summary>What comes along.</summary>
    public CargoTO? gift { get; init; }

    /// <summary>What it costs otherwise, if it is cheaper so.</summary>
    public CostTO[]? oldPrice { get; init; }

    /// <summary>How many steps come with it.</summary>
    public int steps { get; init; }
}
