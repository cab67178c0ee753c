using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

public sealed partial class SkinsChooserScreen
{
    /// <summary>Soldiers and houses are looked at outdoors, heroes in their dressing room.</summary>
    protected override void BuildLayout(Ui ui)
    {
        var skins = new SkinsComponent();
        var page = BuildPage(ui, $"Wardrobe|{type}", skins, new(ResourceType.Gems), hasFace: false);
        page.Land(type == SkinsType.Heroes ? skins.room : skins.village);
    }
}
