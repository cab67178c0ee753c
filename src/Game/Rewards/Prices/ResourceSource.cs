using KX.Content;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A way to something that players lack.</summary>
/// <param name="lead">Leads to it, or brings it at once. Things fly from the given button.</param>
internal sealed record ResourceSource(ResourceSource.Way way, PictureId icon, LocalizationKey text, LocalizationKey button,
    Action<CostButtonComponent> lead)
{
    /// <summary>A way to something that is sold. The button says only what it costs.</summary>
    public ResourceSource(Way way, PictureId icon, LocalizationKey text, CargoTO[] goods, CostTO[] price, Action<CostButtonComponent> buy)
        : this(way, icon, text, default, buy) => (this.goods, this.price) = (goods, price);

    /// <summary>
    /// The kinds of ways in the order in which they are shown: first what waits and costs nothing, then what has to be done for something, and last
    /// what is sold.
    /// </summary>
    public enum Way
    {
        Gift,
        Reward,
        Chest,

        /// <summary>A hero or a card grows, and that brings something for others.</summary>
        Growth,
        Quest,
        Battle,

        /// <summary>The cheapest offer that brings all that is missing.</summary>
        BestOffer,

        /// <summary>A purchase of exactly as much as is missing.</summary>
        Exchange,
        Pack,
        SoldChest,

        /// <summary>Something that is sold only today.</summary>
        Bargain,
        Offer,
        Pass,
    }

    public CostTO[] price { get; } = [];

    /// <summary>What is sold; null for a way without a price.</summary>
    public CargoTO[]? goods { get; }

    public bool hasPrice => price.Length > 0;

    /// <summary>How much the way brings, where that is known.</summary>
    public AmountRange amount { get; init; }

    /// <summary>What of the missing things a pass brings at once, and what later.</summary>
    public (CargoTO[] now, CargoTO[] later) rewards { get; init; } = ([], []);

    /// <summary>The thing that is sold; null where the text says what there is.</summary>
    public GameResource? thing => goods is [var first, ..] ? GameResourcesManager.Get(first) : null;

    /// <summary>What the text says beside the amount; null for the name of the thing.</summary>
    public Func<string>? detail { get; init; }

    /// <summary>The name of the land or season to which the way leads. It is written in place of an amount.</summary>
    public LocalizationKey? place { get; init; }
}
