using KX.Content;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A way to something that players lack.</summary>
/// <param name="lead">Leads there, or brings it at once. Things fly from the button.</param>
internal sealed record ResourceSource(ResourceSource.Way way, PictureId icon, LocalizationKey text, LocalizationKey button,
    Action<CostButtonComponent> lead)
{
    /// <summary>Something that is sold. The button says only what it costs.</summary>
    public ResourceSource(Way way, PictureId icon, LocalizationKey text, CargoTO[] goods, CostTO[] price, Action<CostButtonComponent> buy)
        : this(way, icon, text, default, buy) => (this.goods, this.price) = (goods, price);

    /// <summary>What waits and costs nothing comes first, then what has to be done for it, and last what is sold.</summary>
    public enum Way
    {
        Gift,
        Reward,
        Chest,

        /// <summary>What becomes stronger can bring something for others.</summary>
        Growth,
        Quest,
        Battle,

        /// <summary>The cheapest offer that brings all that is missing.</summary>
        BestOffer,

        /// <summary>Exactly as much as is missing.</summary>
        Exchange,
        Pack,
        SoldChest,

        /// <summary>What is sold only today.</summary>
        Bargain,
        Pass,
        Offer,
    }

    public CostTO[] price { get; } = [];

    /// <summary>None for what isn't sold.</summary>
    public CargoTO[]? goods { get; }

    public bool hasPrice => price.Length > 0;

    /// <summary>How much there is, where that is known.</summary>
    public AmountRange amount { get; init; }

    /// <summary>What lies there. None where the text says it.</summary>
    public GameResource? thing => goods is [var first, ..] ? GameResourcesManager.Get(first) : null;

    /// <summary>Of the land or season where it is, in place of an amount.</summary>
    public string? place { get; init; }
}
