using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Shop;

/// <summary>Shows a product and sells it.</summary>
public sealed class ProductComponent : WindowComponent
{
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly ListComponent content = new()
    {
        template = () => new RewardItemComponent(hasCaption: true), layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center),
    };
    private readonly CostButtonComponent button = new();
    private readonly TextComponent sold = new() { role = TextRole.Strong, textAlign = TextAlign.Center };

    public ProductComponent()
    {
        layout = new LineLayout(true, Theme.smallGap, Stage.Windows.Align.End);
        Add(time);
        Add(content);
        var counter = Add(new Group().MinWidth(Theme.buttonWidth).MinHeight(Theme.buttonHeight).Align(Stage.Windows.Align.Center));
        counter.Add(button);
        counter.Add(sold.Align(Stage.Windows.Align.Center)).SetText("Shop|Sold");
    }

    public void SetInfo(Product product)
    {
        time.active = product.secondsLeft != null && !product.isSold;
        if (product.secondsLeft != null) time.SetTime(product.secondsLeft, "Shop|TimeLeft");
        content.Fill<RewardItemComponent>(product.content.Length,
            (item, index) => item.SetInfo(product.content[index], product.isSold ? RewardState.Taken : RewardState.Shown));
        (button.active, sold.active) = (!product.isSold, product.isSold);
        button.SetInfo(product.price, product.oldPrice);
        button.asksAbout = product.asks ? product.content : null;
        button.SetText(product.price.Length == 0 ? "Common|Free" : default);
        button.SetCallback(() => product.Buy(button));
    }
}
