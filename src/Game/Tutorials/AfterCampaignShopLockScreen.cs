using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>Says that the market has come, which lies behind this notice.</summary>
public sealed class AfterCampaignShopLockScreen : TutorialsContainer
{
    protected override void BuildLayout(Ui ui) => BuildNotice(ui, "Tutorial|ShopOpen", "Tutorial|ShopOpenText");
}
