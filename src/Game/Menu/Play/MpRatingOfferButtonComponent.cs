using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Films;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Shop;

namespace VL2.Menu;

/// <summary>
/// Shows the most important offer, preferably a free one. Dots below it lead to the others. New players see only free offers here. The button has no
/// badge, because the market's badge already tells of new offers.
/// </summary>
internal sealed class MpRatingOfferButtonComponent : ButtonComponent
{
    private const float Width = 132, Height = 84, DotSize = 9, DotGap = 6;

    /// <summary>The greatest number of offers shown here. Further offers are in the shop.</summary>
    private const int MaxOffers = 5;

    private readonly StillComponent page = new();
    /// <summary>The text on the offer's picture: the discount, or that the offer is free.</summary>
    private readonly TextComponent gain = new() { role = TextRole.Badge, maxLines = 1, bestFit = true, color = Theme.accent };
    private readonly CountdownComponent timer = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private ProfileOffer[] offers = [];
    private int currentIndex;

    public MpRatingOfferButtonComponent()
    {
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(2);
        padding = (0, 0, 0, DotSize + 4);
        var poster = Add(new Group { layout = StackLayout.instance });
        poster.Add(page.Size(Width, Height));
        poster.Add(gain.MaxWidth(Width - 16).Align(Align.Start, Align.End).Margin((8, 0, 8, 4)));
        Add(timer.Width(Width));
        SetCallback(() => OffersManager.Show(offers[currentIndex], "home"));
        this.Follow(Refresh, CallbackEventType.OffersChanged, CallbackEventType.FeaturesChanged, CallbackEventType.BinDataChanged);
    }

    /// <summary>Whether there is space for offers. If there isn't, they are only in the shop.</summary>
    public bool hasRoom
    {
        get;
        set
        {
            field = value;
            active = value && offers.Length > 0;
        }
    }

    /// <summary>The x position of the first dot.</summary>
    private float firstDot => (size.x - offers.Length * (DotSize + DotGap) + DotGap) / 2;

    public override string description => $"button \"offer {currentIndex + 1} of {offers.Length}\"";

    /// <summary>Shows the offer whose dot was pressed.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        var at = ToLocal(click.position);
        if (offers.Length < 2 || at.y < size.y - padding.bottom) return base.OnPointerClicked(click);
        MoveTo(int.Clamp((int)MathF.Floor((at.x - firstDot + DotGap / 2) / (DotSize + DotGap)), 0, offers.Length - 1));
        return true;
    }

    private void Refresh()
    {
        offers = [.. OffersManager.announced.OrderBy(OffersManager.IsSold).Take(MaxOffers)];
        active = hasRoom && offers.Length > 0;
        if (offers.Length > 0) MoveTo(0);
    }

    private void MoveTo(int index)
    {
        currentIndex = index;
        var offer = offers[index];
        OfferInfo.Find(offer)!.Show(page, offer);
        ShowGain(offer);
        timer.SetTime(() => SocialUtils.player.offers.GetSeconds(offer));
        timer.active = SocialUtils.player.knowsOffers;
    }

    private void ShowGain(ProfileOffer offer)
    {
        var saving = offer.hasChoice ? 0 : CostComponent.FindSaving(offer.next!.product.price ?? [], offer.next.product.oldPrice);
        gain.active = saving > 0 || !OffersManager.IsSold(offer);
        if (OffersManager.IsSold(offer)) gain.SetValue(saving, CostComponent.Saving);
        else gain.SetText("Common|Free");
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (offers.Length < 2) return;
        var left = firstDot;
        for (var i = 0; i < offers.Length; i++)
            painter.Fill(new Rect(left + i * (DotSize + DotGap), size.y - DotSize, DotSize, DotSize),
                i == currentIndex ? Theme.chalk : Theme.outline.WithAlpha(0.5f), DotSize / 2);
    }
}
