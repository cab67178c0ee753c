using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class HeroSkillTreeScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "HeroTree|Title", new SkillTreeComponent());
}
