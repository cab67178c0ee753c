using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>The market has come, and lies behind this notice.</summary>
public sealed class AfterCampaignShopLockScreen : TutorialsContainer
{
    protected override void BuildLayout(Ui ui) => BuildNotice(ui, "Tutorial|ShopOpen", "Tutorial|ShopOpenText");
}
