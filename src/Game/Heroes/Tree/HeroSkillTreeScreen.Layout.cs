/*
 * Lays out the page with a new SkillTreeComponent and the panel for points.
 */
using Stage.Windows;
using VL2.Rewards;

namespace VL2.Heroes;

public sealed partial class HeroSkillTreeScreen
{
    private readonly ResourcesPanelModule points = new();

    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Tree", new SkillTreeComponent(), points);
}
