using Stage.Windows;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Tutorials;

/// <summary>Says that the market hasn't come to the player's village yet. The button leads to what brings it.</summary>
public sealed class BeforeCampaignShopLockScreen : TutorialsContainer
{
    private Action? callback;

    public void OnParametersPass(Action callback) => this.callback = callback;

    /// <summary>Closes the window. However often the player presses while it vanishes, the callback runs once.</summary>
    public override void DoClose()
    {
        callback?.Invoke();
        callback = null;
        base.DoClose();
    }

    protected override void BuildLayout(Ui ui) => BuildNotice(ui, "Tutorial|ShopClosed", "Tutorial|ShopClosedText",
        SocialUtils.player.features.GetMatchesLeft(FeaturesManager.GetInfo(FeatureId.Shop)!));
}
