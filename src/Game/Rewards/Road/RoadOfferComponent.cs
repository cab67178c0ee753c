using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>One way to open the second side of a road: how many rewards can be taken at once with it, and the price.</summary>
public sealed class RoadOfferComponent : PanelComponent
{
    private const float SignSize = 56, GiftSize = 56, WaitingSize = 42;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent words = new() { role = TextRole.Small }, more = new() { role = TextRole.Small };
    private readonly ListComponent waiting = new()
    {
        template = () => new RewardItemComponent(WaitingSize).MinWidth(WaitingSize).MinHeight(WaitingSize),
        layout = new LineLayout(false, Theme.smallGap),
    };
    private readonly TextComponent plus = new() { role = TextRole.Heading };
    private readonly RewardItemComponent gift = new(GiftSize);
    private readonly CostButtonComponent button = new();

    public RoadOfferComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), (Theme.gap, 10, Theme.gap, 16));
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        var text = Add(new Group { layout = new LineLayout(true, 4) }.Grow().Align(Align.Center));
        text.Add(title);
        text.Add(more);
        text.Add(words);
        text.Add(waiting.Align(Align.Start));
        Add(plus.Align(Align.Center)).SetValue("+");
        Add(gift.MinHeight(GiftSize).Align(Align.Center));
        Add(button.Align(Align.Center));
    }

    /// <param name="offer">None if there is nothing to buy.</param>
    public void SetInfo(RoadOffer? offer)
    {
        active = offer != null;
        if (offer == null) return;
        (sign.picture, sign.active) = (offer.sign, !offer.sign.isEmpty);
        title.SetText(offer.title, offer.steps);
        words.SetText(!offer.words.IsNone() ? offer.words : offer.atOnce == 0 ? "Season|NothingYet" : "Season|AtOnce", offer.atOnce);
        more.SetShown(offer.morePoints > 0 || offer.moreTokens > 0);
        more.SetText(offer.moreTokens == 0 ? "Event|PassBrings" : offer.morePoints == 0 ? "Event|PassBringsOnlyTokens" : "Event|PassBringsTokens",
            offer.morePoints, offer.moreTokens);
        waiting.active = offer.waiting.Length > 0;
        waiting.Fill<RewardItemComponent>(offer.waiting.Length, (item, index) => item.SetInfo(offer.waiting[index]));
        plus.active = gift.active = offer.gift != null;
        if (offer.gift != null) gift.SetInfo(offer.gift);
        button.SetInfo(offer.price, offer.oldPrice);
        button.goods = offer.content;
        button.SetCallback(() => offer.Buy(button));
    }
}
