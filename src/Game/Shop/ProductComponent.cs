using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Shows a product and sells it.</summary>
public sealed class ProductComponent : WindowComponent
{
    private const float MarkSize = 40, AboveCaption = 26, Shine = 0.7f;

    private readonly Group goods = new();
    private readonly WareComponent ware = new();
    private readonly ListComponent content = new()
    {
        template = () => new RewardItemComponent(hasCaption: true), layout = new LineLayout(false, Theme.smallGap, Align.Center),
    };
    private readonly ImageComponent picture = new(), mark = new() { picture = "icon/new" };
    private readonly PricePartComponent bonus = new();
    private readonly CollectedComponent collected = new();
    private readonly TextComponent note = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly TextComponent left = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly CostButtonComponent button = new();
    private readonly TextComponent sold = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private WindowComponent? face;
    private bool shines;

    public ProductComponent()
    {
        layout = new LineLayout(true, Theme.smallGap, Align.End);
        Add(goods.Grow());
        goods.Add(ware);
        goods.Add(content.Align(Align.Stretch, Align.End));
        goods.Add(picture.MinHeight(Theme.cardPicture));
        goods.Add(mark.Size(MarkSize, MarkSize).Align(Align.End, Align.Start));
        goods.Add(bonus.Align(Align.End, Align.End).Margin((0, 0, 0, AboveCaption)));
        foreach (var line in (WindowComponent[])[collected, note, left]) Add(line);
        var counter = Add(new Group().MinWidth(Theme.buttonWidth).MinHeight(Theme.buttonHeight).Align(Align.Center));
        counter.Add(button);
        counter.Add(sold.Align(Align.Center));
    }

    /// <summary>What is free or earned shines, so that everybody sees it first.</summary>
    protected override void Draw(Painter painter)
    {
        if (!shines) return;
        var (middle, reach) = (goods.position + goods.size / 2, size.x * Shine);
        painter.DrawSunburst(new(middle.x - reach, middle.y - reach, 2 * reach, 2 * reach), middle, strength: 2);
    }

    public void SetInfo(Product product)
    {
        shines = product.isFree || product.isEarned;
        ShowGoods(product);
        note.active = product.note != null;
        product.note?.Invoke(note);
        left.active = product.countLeft > 0 && !product.isSold;
        left.SetText("Shop|CountLeft", product.countLeft);
        (button.active, sold.active) = (!product.isSold, product.isSold);
        sold.SetText(product.hasEnough ? "Shop|Enough" : product.price.Length == 0 ? "Shop|Taken" : "Shop|Sold");
        button.SetInfo(product.price, product.oldPrice);
        button.goods = product.content;
        button.SetText(product.isFree ? "Common|Free" : product.way);
        button.SetColor(product.isFree ? Theme.good : null);
        button.isGift = product.isFree;
        button.tutorialTag = product.isFree ? "FreeGoods" : null;
        button.SetCallback(() => product.Buy(button));
    }

    private void ShowGoods(Product product)
    {
        ShowFace(product.face);
        (picture.picture, picture.active) = (product.picture, !product.picture.isEmpty && face == null);
        mark.active = product.isNew && !product.isSold;
        bonus.active = product.bonus != null && !product.isSold;
        if (product.bonus is { } more)
            bonus.SetInfo(new((GiftType)more.type, CraftManager.GetGiftId(more), CraftManager.GetGiftValue(more)), isAffordable: true);
        var isPlain = face == null && !picture.active;
        (ware.active, content.active) = (isPlain && product.content.Length == 1, isPlain && product.content.Length > 1);
        collected.active = collected.SetInfo(ware.active ? product.content[0] : null);
        if (ware.active) ware.SetInfo(product.content[0], isThere: !product.isSold && !product.isComing);
        if (content.active) content.Fill<RewardItemComponent>(product.content.Length,
            (item, index) => item.SetInfo(product.content[index], product.isSold ? RewardState.Taken : RewardState.Shown));
    }

    /// <summary>A cell shows one thing after the other, and keeps its face as long as that can show them.</summary>
    private void ShowFace(ProductFace? wanted)
    {
        var shown = wanted?.Show(face);
        if (shown == face) return;
        if (face != null) goods.RemovePart(face);
        face = shown;
        if (shown != null) goods.AddPart(shown);
    }
}
