using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>A read-only bag, with the combined effects of its pieces below.</summary>
internal sealed class BagOverviewComponent : WindowComponent
{
    private const float CellSize = 76;

    private readonly HeroInventoryComponent bag = new(CellSize);
    private readonly BagBonusesComponent bonuses = new();
    private readonly TextComponent nothing = new() { textAlign = TextAlign.Center };

    public BagOverviewComponent()
    {
        layout = LineLayout.Column(Theme.gap);
        Add(new BackpackComponent(bag).Align(Align.Center));
        var panel = Add(new PanelComponent { layout = LineLayout.Column(0), padding = Theme.gap }.Grow());
        panel.Add(bonuses);
        panel.Add(nothing).SetText("Profile|EmptyBag");
        bag.Pressed = item => WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(item.info));
    }

    public void SetInfo(HeroInventoryGrid grid, int level)
    {
        bag.SetInfo(grid, level);
        bonuses.SetInfo(grid);
        nothing.active = bonuses.Count == 0;
    }
}
