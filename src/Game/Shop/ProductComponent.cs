using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Shop;

/// <summary>A product on a board, with its text and a button below.</summary>
public sealed class ProductComponent : WindowComponent
{
    private const float MarkSize = 40, Shine = 0.7f;

    /// <summary>The width of buttons in low windows, where more products should fit.</summary>
    private const float NarrowButton = 120;

    /// <summary>The maximum height of the goods.</summary>
    internal const float MaxHeight = 200;

    /// <summary>The room for the counter's board, between the goods and the text.</summary>
    private const float Board = 30;

    private readonly Group goods = new();
    private readonly ProductItemComponent item = new();
    private readonly ListComponent content = new()
    {
        template = () => new RewardItemComponent(hasCaption: true), layout = LineLayout.Row(Theme.smallGap, Align.Center),
    };
    private readonly StandingImageComponent picture = new();

    /// <summary>The container for a custom display, behind the product's marks.</summary>
    private readonly Group place = new();

    private readonly ImageComponent mark = new() { picture = "icon/new" };
    private readonly PricePartComponent bonus = new();
    private readonly ProductTextComponent text;
    private readonly CostButtonComponent button = new();
    private readonly TextComponent sold = new() { role = TextRole.Strong, textAlign = TextAlign.Center };

    /// <summary>The remaining time until a product returns, either in place of the button or on it.</summary>
    private readonly CountdownComponent wait = MakeWait(), waitOnButton = MakeWait();

    private readonly bool isOnCounter;
    private WindowComponent? face;
    private Product? product;
    private bool shines;

    /// <param name="isOnCounter">Whether the product stands on a counter. Otherwise a small shelf is drawn below it.</param>
    public ProductComponent(bool isOnCounter = false)
    {
        this.isOnCounter = isOnCounter;
        text = new(item);
        layout = LineLayout.Column(0, Align.End);
        Add(goods.MaxHeight(MaxHeight).Grow());
        goods.Add(item);
        goods.Add(content.Align(Align.Stretch, Align.End));
        goods.Add(picture);
        goods.Add(place);
        goods.Add(mark.Size(MarkSize, MarkSize).Align(Align.End, Align.Start));
        goods.Add(bonus.Align(Align.End, Align.End));
        Add(text.Margin((0, isOnCounter ? Board : ShelfPainter.Shelf, 0, 0)));
        var buttonWidth = WindowSystem.isScreenLow ? NarrowButton : Theme.buttonWidth;
        var counter = Add(new Group().MinWidth(buttonWidth).MinHeight(Theme.buttonHeight).Align(Align.Center));
        counter.Add(button);
        counter.Add(sold.Align(Align.Center));
        counter.Add(wait.Align(Align.Center));
        button.Add(waitOnButton.Align(Align.Center));
    }

    /// <summary>
    /// Whether there is no other product beside this one. Its text then needn't have the same height as the texts of other products.
    /// </summary>
    public bool isAlone
    {
        get => text.isAlone;
        init => text.isAlone = value;
    }

    /// <summary>The height of everything below the goods: board, text and button.</summary>
    public static float front => Board + ProductTextComponent.height + Theme.buttonHeight;

    /// <summary>Draws a small shelf if there is no counter, and rays behind products that should stand out.</summary>
    protected override void Draw(Painter painter)
    {
        var floor = goods.position.y + goods.size.y;
        if (!isOnCounter) painter.DrawShelf(floor, size.x);
        if (!shines) return;
        var (middle, reach) = (goods.position + goods.size / 2, size.x * Shine);
        painter.PushClip(new(middle.x - reach, middle.y - reach, 2 * reach, floor - middle.y + reach));
        painter.DrawSunburst(new(middle.x - reach, middle.y - reach, 2 * reach, 2 * reach), middle, strength: 2);
        painter.PopClip();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        if (product != null) Write(product);
    }

    public void SetInfo(Product product)
    {
        this.product = product;
        shines = product.isFree || product.isHighlighted;
        ShowGoods(product);
        Write(product);
        var wasChosen = WindowInput.Selected == button;
        button.active = !product.isSold;
        if (wasChosen && product.isSold) WindowInput.SelectFirst(); // the selected button has just disappeared
        ShowWait(product);
        sold.active = product.isSold && !wait.active;
        sold.SetText(product.hasEnough ? "Shop|Enough" : product.price.Length == 0 ? "Shop|Taken" : "Shop|Sold");
        button.SetInfo(product.price, product.oldPrice);
        button.goods = product.content;
        button.SetText(product.isFree ? "Common|Free" : product.way);
        button.SetColor(product.isFree ? Theme.good : null);
        button.isGift = product.isFree;
        button.tutorialTag = product.isFree ? "FreeGoods" : null;
        button.SetCallback(() => product.Buy(button));
    }

    private static CountdownComponent MakeWait() => new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    private void ShowWait(Product product)
    {
        wait.active = product is { secondsToReturn: not null, isSold: true };
        waitOnButton.active = product.isReturning;
        if (product.secondsToReturn != null) (wait.active ? wait : waitOnButton).SetTime(product.secondsToReturn, "Shop|ComesIn");
    }

    private void Write(Product product)
        => text.SetInfo(product, product.title?.Invoke() ?? (item.active ? item.title : ""), item.active ? product.content[0] : null);

    private void ShowGoods(Product product)
    {
        ShowFace(product.display);
        picture.picture = product.picture;
        picture.active = !product.picture.isEmpty && face == null;
        mark.active = product.isNew && !product.isSold;
        var more = product.isSold ? null : product.bonus;
        bonus.active = more != null;
        if (more != null)
            bonus.SetInfo(new((GiftType)more.type, CraftManager.GetGiftId(more), CraftManager.GetGiftValue(more)), isAffordable: true);
        bonus.purpose = null; // the ware's tooltip mentions the bonus
        var isPlain = face == null && !picture.active;
        item.active = isPlain && product.content.Length == 1;
        content.active = isPlain && product.content.Length > 1;
        if (item.active) item.SetInfo(product.content[0], isAvailable: !product.isSold && !product.isReturning, more);
        bonus.Margin((0, 0, 0, item.active ? item.numberHeight : 0));
        if (content.active) content.Fill<RewardItemComponent>(product.content.Length,
            (item, index) => item.SetInfo(product.content[index], product.isSold ? RewardState.Taken : RewardState.Shown));
    }

    /// <summary>Shows a custom display, or removes the previous display if <paramref name="wanted"/> is null.</summary>
    private void ShowFace(ProductDisplay? wanted)
    {
        var shown = wanted?.Show(face);
        if (shown == face) return;
        if (face != null) place.RemovePart(face);
        face = shown;
        if (shown != null) place.AddPart(shown);
    }
}
