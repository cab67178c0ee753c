using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Films;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Shop;

public sealed partial class OffersListScreen
{
    private const float Width = 980, MinColumnWidth = 230, PosterHeight = 270, LowPoster = 206, BonusSize = 56;

    private readonly ShotComponent poster = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { textAlign = TextAlign.Center };
    private readonly CountdownComponent time = new() { role = TextRole.Badge, maxLines = 1 };
    private readonly OfferContentComponent content = new();
    private readonly OfferStepsComponent steps = new();
    private readonly CostButtonComponent buy = new() { kind = ButtonKind.Next };

    /// <summary>The additional reward, which doesn't depend on the selection.</summary>
    private readonly RewardItemComponent bonus = new(BonusSize);
    private readonly TextComponent bonusName = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly BackgroundCloseable closing = new();
    private TextComponent once = null!;
    private ButtonComponent no = null!, again = null!, others = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        no = ui.Button("Offer|No");
        no.isEssential = true;
        buy.MinWidth(Theme.buttonWidth);
        again = ui.Sign("icon/replay", "Film|Again");
        others = ui.Sign("icon/arrow", "Offer|Next");
        once = ui.Text("Offer|Once", TextRole.Badge);
        var texts = new Group { layout = LineLayout.Column(WindowSystem.isScreenLow ? Theme.smallGap : Theme.gap) };
        foreach (var part in new WindowObject[] { title, text, steps, content }) texts.Add(part);
        ui.Popup(Width,
            ui.Columns(MinColumnWidth,
                ui.Stack(poster.MinHeight(WindowSystem.isScreenLow ? LowPoster : PosterHeight), time.Align(Align.Start, Align.End).Margin(Theme.gap),
                    once.Align(Align.Start, Align.End).Margin(Theme.gap),
                    again.Align(Align.End, Align.End).Margin(Theme.gap)),
                texts.Align(Align.Stretch, Align.Center)),
            ui.Centered(no, buy, bonusName.Align(Align.Center), bonus, others));
        ui.Module(closing);
    }
}

/// <summary>The steps of an offer that are bought one after the other, including the steps that the player has already bought.</summary>
internal sealed class OfferStepsComponent : ListComponent
{
    private const float StepSize = 52;

    public OfferStepsComponent()
    {
        template = () => new RewardItemComponent(StepSize);
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
    }

    public void SetInfo(ProfileOffer offer)
    {
        active = offer.isInGroup;
        if (!active) return;
        var steps = Array.FindAll(offer.items, step => !GameResourcesManager.AreTooEarly(step!.product.content!)); // skips what can't be used yet
        Fill<RewardItemComponent>(steps.Length, (part, index) => part.SetInfo(steps[index]!.product.content!, GetState(offer, steps[index]!)));
    }

    private static RewardState GetState(ProfileOffer offer, ProfileOfferItem item)
        => item.offer.purchaseCount > 0 ? RewardState.Taken : item == offer.next ? RewardState.Next : RewardState.Locked;
}
