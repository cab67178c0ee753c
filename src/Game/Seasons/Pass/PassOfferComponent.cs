using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Seasons;

/// <summary>One way to buy the pass: how many rewards can be taken at once with it, and the price.</summary>
internal sealed class PassOfferComponent : PanelComponent
{
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent words = new() { role = TextRole.Small };
    private readonly CostButtonComponent button = new();

    public PassOfferComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.gap), (Theme.gap, 12, Theme.gap, 20));
        var text = Add(new Group { layout = new LineLayout(true, 4) }.Grow().Align(Stage.Windows.Align.Center));
        text.Add(title);
        text.Add(words);
        Add(button.Align(Stage.Windows.Align.Center));
    }

    /// <param name="levels">How many come with it.</param>
    public void SetInfo(int levels, int atOnce, CostTO[] price, Action<CostButtonComponent> buy)
    {
        title.SetText(levels == 0 ? "Season|OnlyPass" : "Season|PassWithLevels", levels);
        words.SetText(atOnce == 0 ? "Season|NothingYet" : "Season|AtOnce", atOnce);
        button.SetInfo(price);
        button.asksAbout = [CraftManager.MakeCargo(Type.EventPass, ChallengesTO.BattlePass, levels)];
        button.SetCallback(() => buy(button));
    }
}
