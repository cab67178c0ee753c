using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class HeroTrophyRoadScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Road", new HeroTrophyRoadComponent());
}
