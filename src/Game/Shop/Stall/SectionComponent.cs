using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Shop;

/// <summary>A title over products side by side.</summary>
internal sealed class SectionComponent : WindowComponent
{
    private readonly Group header = new() { layout = new LineLayout(false, Theme.gap) };
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1 };
    private readonly CountdownComponent time = new() { role = TextRole.Badge, maxLines = 1 };
    private readonly ListComponent products = new()
    {
        template = () => new ProductComponent(isOnCounter: true), layout = new LineLayout(false, Theme.gap),
    };

    public SectionComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(header);
        header.Add(title);
        header.Add(time.Align(Align.Stretch, Align.Center));
        Add(products.Grow().Align(Align.Center, Align.Stretch));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        header.active = !WindowSystem.isLow;
    }

    public void SetInfo(ShopSection section, Product[] goods)
    {
        title.SetText(section.title);
        time.active = section.secondsLeft != null;
        if (section.secondsLeft is { } left) time.SetTime(left, "Shop|TimeLeft");
        products.Fill<ProductComponent>(goods.Length, (part, index) => part.SetInfo(goods[index]));
    }
}
