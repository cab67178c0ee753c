using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Shows a pass or another offer for a road of rewards, with its price.</summary>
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

    /// <param name="offer">The offer; null if there is none.</param>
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

/// <summary>An offer beside a road, such as the pass that unlocks the lower row, or a pack of steps.</summary>
/// <param name="content">The things that the player buys, shown again if the purchase must be confirmed.</param>
/// <param name="atOnce">The number of rewards that can be taken immediately after the purchase.</param>
/// <param name="Buy">Starts the purchase for the pressed button.</param>
public sealed record RoadOffer(LocalizationKey title, CargoTO[] content, int atOnce, CostTO[] price, Action<CostButtonComponent> Buy)
{
    public PictureId sign { get; init; }

    /// <summary>The description of the offer. By default, it says how many rewards of the road can be taken immediately.</summary>
    public LocalizationKey words { get; init; }

    /// <summary>The additional points for each victory.</summary>
    public int morePoints { get; init; }

    /// <summary>The additional event tokens for each victory.</summary>
    public int moreTokens { get; init; }

    /// <summary>The list of rewards that can be taken immediately after the purchase; empty to show no list.</summary>
    public CargoTO[] waiting { get; init; } = [];

    /// <summary>A gift for buying the offer; null if there is none.</summary>
    public CargoTO? gift { get; init; }

    /// <summary>The last reward of the road, shown if there is no <see cref="gift"/>.</summary>
    public CargoTO? last { get; init; }

    /// <summary>Whether the player has already bought the offer, so that no price is shown.</summary>
    public bool isOwned { get; init; }

    /// <summary>The normal price if the offer is discounted; null otherwise.</summary>
    public CostTO[]? oldPrice { get; init; }

    /// <summary>The number of steps included in the purchase.</summary>
    public int steps { get; init; }
}
