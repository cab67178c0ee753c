using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Seasons;

/// <summary>One way to buy the pass: what can be taken at once with it, and the price.</summary>
internal sealed class PassOfferComponent : PanelComponent
{
    private const float RewardSize = 52;

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent words = new() { role = TextRole.Small };
    private readonly ListComponent atOnce = new() { template = () => new RewardItemComponent(RewardSize), layout = new FlowLayout(6) };
    private readonly CostButtonComponent button = new();

    public PassOfferComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(true, Theme.smallGap), (Theme.gap, 12));
        Add(title);
        Add(words);
        Add(atOnce);
        Add(new Group().Grow()); // the prices stand side by side
        Add(button.MinWidth(Theme.buttonWidth).Align(Stage.Windows.Align.Center));
    }

    /// <param name="levels">How many come with it.</param>
    public void SetInfo(int levels, CargoTO[] content, CostTO[] price, Action<CostButtonComponent> buy)
    {
        title.SetText(levels == 0 ? "Season|OnlyPass" : "Season|PassWithLevels", levels);
        words.SetText(content.Length == 0 ? "Season|NothingYet" : "Season|AtOnce");
        atOnce.Fill<RewardItemComponent>(content.Length, (item, index) => item.SetInfo(content[index]));
        button.SetInfo(price);
        button.SetCallback(() => buy(button));
    }
}
