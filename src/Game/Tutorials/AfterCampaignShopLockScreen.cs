using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>The campaign's shop has closed.</summary>
public sealed class AfterCampaignShopLockScreen : TutorialsContainer
{
    protected override void BuildLayout(Ui ui) => BuildNotice(ui, "Tutorial|ShopClosed", "Tutorial|ShopClosedText");
}
