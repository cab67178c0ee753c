using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class HeroMainScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Title", new HeroMainComponent());
}
