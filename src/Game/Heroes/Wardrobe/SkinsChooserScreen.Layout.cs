using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

public sealed partial class SkinsChooserScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, $"Wardrobe|{type}", new SkinsComponent(), new(ResourceType.Gems), hasFace: false);
}
