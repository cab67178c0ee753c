using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>The contents of an offer. If the player can choose between several items, the first ones are selected by default.</summary>
internal sealed class OfferContentComponent : WindowComponent
{
    private const float AheadSize = 44, MinChoiceWidth = 96;

    /// <summary>The greatest number of choices side by side. With more in a row, their names would be unreadable.</summary>
    private const int MaxPerRow = 4;

    private readonly ListComponent rewards = new()
    {
        template = () => new OfferItemComponent(),
        layout = LineLayout.Row(Theme.gap, Align.Center),
    };
    private readonly ListComponent choices = new() { template = () => new ConstructorOfferItemComponent() };
    private readonly Group road = new() { layout = LineLayout.Row(Theme.smallGap, Align.Center) };
    private readonly ListComponent ahead = new()
    {
        template = () => new RewardItemComponent(AheadSize).MinWidth(AheadSize).MinHeight(AheadSize),
        layout = LineLayout.Row(Theme.smallGap, Align.Center),
    };
    private ProfileOfferItem[] items = [];
    private List<ProfileOfferItem> selected = [];
    private int most;

    public OfferContentComponent()
    {
        layout = LineLayout.Column(0);
        Add(rewards);
        Add(choices);
        Add(road.Margin((0, Theme.smallGap + (WindowSystem.isScreenLow ? ShelfPainter.Shelf : 0), 0, 0))); // without names, the shelf needs this room
        road.Add(new TextComponent { role = TextRole.Strong }.Align(Align.Center)).SetText("Event|PaysFor");
        road.Add(ahead.Align(Align.Center));
    }

    /// <summary>Raised when the player selects or deselects an item.</summary>
    public event Action? Chosen;

    /// <summary>The selected items; empty until the player has selected as many as the price includes.</summary>
    public ProfileOfferItem[] chosen => selected.Count == most ? [.. selected] : [];

    /// <summary>The number of items that the player still has to select.</summary>
    public int missing => most - selected.Count;

    public void SetInfo(ProfileOffer offer)
    {
        var before = selected.Select(item => item.product.id).ToArray();
        items = OffersManager.FindItems(offer);
        most = int.Min(items.Length, int.Max(1, offer.data.maxIndexesBuyCount));
        selected = [.. items.Where(item => before.Contains(item.product.id))];
        if (selected.Count == 0) selected = [.. items.Take(most)];
        rewards.active = items.Length == 1;
        choices.active = items.Length > 1;
        choices.layout = items.Length <= MaxPerRow ? LineLayout.Row(Theme.smallGap, Align.Center)
            : new GridLayout(MinChoiceWidth, Theme.smallGap, MaxPerRow) { hasEvenRows = true };
        if (rewards.active)
        {
            var content = items[0].product.content!;
            rewards.Fill<OfferItemComponent>(content.Length, (part, index) => part.SetInfo(content[index]));
        }
        else ShowChoices();
        ShowAhead(items[0].product);
    }

    /// <summary>Shows the rewards on an event's road that would be reached with the points of the offer.</summary>
    private void ShowAhead(ProductTO product)
    {
        var (events, points) = (SocialUtils.player.challenges, product.content!.FirstOrDefault(thing => thing.type == (int)GiftType.ChallengePoint));
        var rules = points == null ? null : Array.Find(events.events, rules => rules.id == CraftManager.GetGiftId(points));
        var progress = Array.Find(events.items, progress => (progress.id, progress.seasonId) == (rules?.id, rules?.seasonId));
        CargoTO[] rewards = progress == null ? []
            : new PassRoad(rules!, progress.points, progress.hasPass, progress.freeTaken, progress.passTaken).GetNext(product.levels);
        road.active = rewards.Length > 0;
        ahead.Fill<RewardItemComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index]));
    }

    private void ShowChoices() => choices.Fill<ConstructorOfferItemComponent>(items.Length, (part, index) =>
    {
        part.SetInfo(items[index].product.content!, () => Choose(part, items[index]));
        if (selected.Contains(items[index])) part.SetSelectedState(true);
        else part.SetAvailableToSelectState(isAvailable: true);
    });

    /// <summary>Selects or deselects an item. If the limit is reached, a new item replaces the first selected one.</summary>
    private void Choose(ConstructorOfferItemComponent part, ProfileOfferItem item)
    {
        var isGivenBack = selected.Remove(item);
        if (!isGivenBack) selected = [.. selected.Skip(selected.Count == most ? 1 : 0), item];
        ShowChoices();
        if (!isGivenBack) part.Explain();
        Chosen?.Invoke();
    }
}

/// <summary>A single thing in an offer, on a small shelf.</summary>
internal sealed class OfferItemComponent : WindowComponent
{
    private const float Width = 150, Height = 112, LowHeight = 76;

    private readonly ProductItemComponent item = new();

    /// <summary>The name. It is dark, because paler text would be hard to read in the shadow of the shelf.</summary>
    private readonly TextComponent caption = new()
    {
        role = TextRole.Small, color = Theme.ink, textAlign = TextAlign.Center, maxLines = 2, bestFit = true,
    };

    public OfferItemComponent()
    {
        layout = LineLayout.Column(0);
        Add(item.Size(Width, WindowSystem.isScreenLow ? LowHeight : Height));
        Add(caption.Width(Width).Margin((0, ShelfPainter.Shelf, 0, 0))).active = !WindowSystem.isScreenLow;
    }

    public void SetInfo(CargoTO cargo)
    {
        item.SetInfo(cargo, isAvailable: true);
        caption.SetText(() => item.title);
    }

    protected override void Draw(Painter painter) => painter.DrawShelf(item.size.y, size.x);
}

/// <summary>One of several items to choose from.</summary>
public sealed class ConstructorOfferItemComponent : ButtonComponent
{
    private const float PictureSize = 72, LowPicture = 50, Width = 112, SignSize = 32;

    private readonly TextComponent caption = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly ImageComponent picture = new(), second = new(), sign = new() { picture = "icon/check" };
    private readonly float step;
    private GameResource resource = null!;
    private CargoTO[] more = [];

    public ConstructorOfferItemComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Column(4);
        padding = (8, 8, 8, 14);
        var side = WindowSystem.isScreenLow ? LowPicture : PictureSize;
        step = side / 3;
        var place = Add(new Group().Size(side, side).Align(Align.Center));
        place.Add(picture);
        place.Add(second.Margin((step, step, 0, 0)));
        place.Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
        Add(caption.Width(Width - 16));
    }

    public bool isSelected { get; private set; }

    public override string description => $"button \"{caption.text}\"";

    /// <param name="content">The contents of this choice. If there are several things, the choice is a bundle of the other choices.</param>
    public void SetInfo(CargoTO[] content, Action choose)
    {
        (resource, more) = (GameResourcesManager.Get(content[0]), content[1..]);
        picture.picture = resource.GetIcon(IconSize.Large);
        second.active = more.Length > 0;
        picture.Margin(second.active ? (0, 0, step, step) : 0);
        if (second.active) second.picture = GameResourcesManager.Get(more[0]).GetIcon(IconSize.Large);
        if (second.active) caption.SetText("Offer|Together");
        else caption.SetText(() => Describe(resource));
        SetCallback(choose);
        purpose = resource.DescribeWithName;
        SetSelectedState(false);
    }

    private static string Describe(GameResource resource)
    {
        var (title, amount) = (resource.GetTitle(), resource.GetCaption());
        return resource.isOne || amount == title ? title : $"{title}: {amount}";
    }

    public void SetSelectedState(bool isSelected)
    {
        this.isSelected = sign.active = isSelected;
        SetColor(isSelected ? Color.Lerp(Theme.good, Theme.parchment, 0.4f) : null); // pale, so that the name stays readable
    }

    /// <summary>Shows the item as not selected, and whether it is available.</summary>
    public void SetAvailableToSelectState(bool isAvailable)
    {
        SetSelectedState(false);
        SetColor(isAvailable ? null : Theme.disabled);
    }

    /// <summary>Shows a tooltip about everything in this choice.</summary>
    public void Explain() => Tips.Explain(this, new RewardTipComponent(resource, more));
}
