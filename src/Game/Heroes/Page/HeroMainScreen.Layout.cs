using Stage.Windows;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Heroes;

public sealed partial class HeroMainScreen
{
    private readonly Countryside village = new();

    /// <summary>Evening light while the hero hasn't joined the player yet.</summary>
    private readonly Dusk dusk = new();
    private readonly ResourcesPanelModule counters = new();

    protected override void BuildLayout(Ui ui)
    {
        village.Add(dusk);
        BuildPage(ui, "Hero|Title", new HeroMainComponent(pictures), counters, hasFace: false).Land(village);
    }
}
