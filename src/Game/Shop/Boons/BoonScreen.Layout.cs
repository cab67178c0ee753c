using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Shop.Boons;

public sealed partial class BoonScreen
{
    private const float Width = 760, FigureSize = 180, LowFigure = 110, RewardSize = 72;

    private readonly HeroFigure figure = new();
    private readonly TextComponent title = new() { role = TextRole.Heading }, text = new();
    private readonly CountdownComponent time = new() { role = TextRole.Strong };
    private readonly ListComponent days = new() { template = () => new RewardItemComponent(RewardSize), layout = new FlowLayout(Theme.smallGap) };
    private readonly BroughtComponent brought = new();
    private readonly CostButtonComponent take = new() { kind = ButtonKind.Next }, buy = new(), buySet = new();

    /// <summary>The buttons. With two old prices they need a row each.</summary>
    private readonly Group buttons = new() { layout = new FlowLayout(Theme.smallGap) };

    protected override void BuildLayout(Ui ui)
    {
        var side = WindowSystem.isLow ? LowFigure : FigureSize;
        foreach (var button in (WindowObject[])[take, buy, buySet]) buttons.Add(button);
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), title.Grow().Align(Align.Stretch, Align.Center)),
            ui.Row(figure.Size(side, side).Align(Align.Center), ui.Column(text, time).Grow().Align(Align.Stretch, Align.Center)),
            days, brought, buttons);
        ui.Module(new BackgroundCloseable());
    }
}

/// <summary>What a boon has brought the player so far.</summary>
internal sealed class BroughtComponent : PanelComponent
{
    private const float RewardSize = 60;

    private readonly TextComponent words = new() { role = TextRole.Strong };
    private readonly ListComponent rewards = new() { template = () => new RewardItemComponent(RewardSize), layout = LineLayout.Row(Theme.smallGap) };

    public BroughtComponent()
    {
        (layout, padding) = (LineLayout.Row(Theme.gap), (Theme.gap, Theme.smallGap));
        Add(words.Grow().Align(Align.Stretch, Align.Center));
        Add(rewards);
    }

    public void SetInfo(CargoTO[] brought)
    {
        words.SetText(brought.Length == 0 ? "Boon|NothingYet" : "Boon|Brought");
        rewards.active = brought.Length > 0;
        rewards.Fill<RewardItemComponent>(brought.Length, (item, index) => item.SetInfo(brought[index]));
    }
}
