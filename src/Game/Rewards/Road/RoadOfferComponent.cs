using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>One way to open the second side of a road: how many rewards can be taken at once with it, and the price.</summary>
public sealed class RoadOfferComponent : PanelComponent
{
    private const float SignSize = 56, ThingSize = 42, WaitingSize = 42;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent words = new() { role = TextRole.Small }, more = new() { role = TextRole.Small };
    private readonly ListComponent waiting = new()
    {
        template = () => new RewardItemComponent(WaitingSize).MinWidth(WaitingSize).MinHeight(WaitingSize),
        layout = new FlowLayout(Theme.smallGap, isCentered: false),
    };
    private readonly TextComponent plus = new() { role = TextRole.Heading };
    private readonly RewardItemComponent thing = new(ThingSize);
    private readonly CostButtonComponent button = new();

    public RoadOfferComponent() : base(PanelKind.Wood)
    {
        layout = LineLayout.Row(Theme.gap);
        padding = (Theme.gap, 10, Theme.gap, 16);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        var text = Add(new Group { layout = LineLayout.Column(4) }.Grow().Align(Align.Center));
        text.Add(title);
        text.Add(more);
        var line = text.Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Align(Align.Stretch));
        line.Add(words.Grow().Align(Align.Stretch, Align.Center));
        line.Add(plus.Align(Align.Center)).SetValue("+");
        line.Add(thing.MinHeight(ThingSize).Align(Align.Center));
        text.Add(waiting.Align(Align.Start));
        Add(button.Align(Align.Center));
    }

    /// <param name="offer">What can be bought; null if there is nothing.</param>
    public void SetInfo(RoadOffer? offer)
    {
        active = offer != null;
        if (offer == null) return;
        sign.picture = offer.sign;
        sign.active = !offer.sign.isEmpty;
        title.SetText(offer.title, offer.steps);
        words.SetText(!offer.words.IsNone() ? offer.words : offer.atOnce == 0 ? "Season|NothingYet" : "Season|AtOnce", offer.atOnce);
        more.SetShown(offer.morePoints > 0 || offer.moreTokens > 0);
        more.SetText(offer.moreTokens == 0 ? "Event|PassBrings" : offer.morePoints == 0 ? "Event|PassBringsOnlyTokens" : "Event|PassBringsTokens",
            offer.morePoints, offer.moreTokens);
        waiting.active = offer.waiting.Length > 0;
        waiting.Fill<RewardItemComponent>(offer.waiting.Length, (item, index) => item.SetInfo(offer.waiting[index]));
        plus.active = offer.gift != null;
        thing.active = (offer.gift ?? offer.last) != null;
        if (thing.active) thing.SetInfo((offer.gift ?? offer.last)!);
        button.SetShown(!offer.isOwned);
        button.SetInfo(offer.price, offer.oldPrice);
        button.goods = offer.content;
        button.SetCallback(() => offer.Buy(button));
    }
}

/// <summary>What opens the second side of a road.</summary>
/// <param name="content">The pass itself, and what the player gets with it at once.</param>
/// <param name="atOnce">The number of rewards that the player gets at once with it.</param>
/// <param name="Buy">Starts the purchase of the button that was pressed.</param>
public sealed record RoadOffer(LocalizationKey title, CargoTO[] content, int atOnce, CostTO[] price, Action<CostButtonComponent> Buy)
{
    public PictureId sign { get; init; }

    /// <summary>Says what it is good for, if that isn't the second side of a road.</summary>
    public LocalizationKey words { get; init; }

    /// <summary>How many more points each victory brings with it.</summary>
    public int morePoints { get; init; }

    /// <summary>How many more tokens of its event each victory brings with it.</summary>
    public int moreTokens { get; init; }

    /// <summary>
    /// The rewards that can be taken as soon as it is bought, where there is room to show them. Otherwise only their number is told.
    /// </summary>
    public CargoTO[] waiting { get; init; } = [];

    /// <summary>A gift that comes along.</summary>
    public CargoTO? gift { get; init; }

    /// <summary>What lies at the end of the road. The words lead up to it.</summary>
    public CargoTO? last { get; init; }

    /// <summary>Whether the player has bought it already, and only reads what it goes on bringing.</summary>
    public bool isOwned { get; init; }

    /// <summary>The usual price, if it is cheaper here.</summary>
    public CostTO[]? oldPrice { get; init; }

    /// <summary>The number of steps that come with it.</summary>
    public int steps { get; init; }
}
