using KX.Content;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A source of resources or looks that the player lacks.</summary>
/// <param name="lead">Shows where to get the resource, or takes or buys it immediately. Rewards fly from the given button.</param>
internal sealed record ResourceSource(ResourceSource.Way way, PictureId icon, LocalizationKey text, LocalizationKey button,
    Action<CostButtonComponent> lead)
{
    /// <summary>A source that sells something. Its button shows only the price.</summary>
    public ResourceSource(Way way, PictureId icon, LocalizationKey text, CargoTO[] goods, CostTO[] price, Action<CostButtonComponent> buy)
        : this(way, icon, text, default, buy) => (this.goods, this.price) = (goods, price);

    /// <summary>The kinds of sources, in order of display.</summary>
    public enum Way
    {
        Gift,
        Reward,
        Chest,

        /// <summary>New levels of heroes or cards, or artifacts that can be taken apart.</summary>
        Growth,
        Quest,
        Battle,

        /// <summary>The cheapest offer with enough of the missing resource. Used only if a single resource is missing.</summary>
        BestOffer,

        /// <summary>A purchase of exactly the missing amount.</summary>
        Exchange,
        Pack,
        SoldChest,

        /// <summary>Something that is sold only for a limited time.</summary>
        Bargain,
        Offer,
        Pass,
    }

    public CostTO[] price { get; } = [];

    /// <summary>The goods; null if the source has no price.</summary>
    public CargoTO[]? goods { get; }

    public bool hasPrice => price.Length > 0;

    /// <summary>The amount of the missing resource that the source grants, if known.</summary>
    public AmountRange amount { get; init; }

    /// <summary>The rewards of a pass that may contain missing resources: those granted immediately, and those granted later.</summary>
    public (CargoTO[] now, CargoTO[] later) rewards { get; init; } = ([], []);

    /// <summary>The first of the goods; null if the source has none.</summary>
    public GameResource? thing => goods is [var first, ..] ? GameResourcesManager.Get(first) : null;

    /// <summary>The text beside the amount; null for the name of the goods.</summary>
    public Func<string>? detail { get; init; }

    /// <summary>Inserted into the text instead of the amount, such as the name of a land or season.</summary>
    public LocalizationKey? place { get; init; }
}
