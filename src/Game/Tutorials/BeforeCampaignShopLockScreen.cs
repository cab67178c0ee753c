using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>The campaign's shop is about to close.</summary>
public sealed class BeforeCampaignShopLockScreen : TutorialsContainer
{
    private Action? callback;

    public void OnParametersPass(Action callback) => this.callback = callback;

    /// <summary>However often the player presses while it vanishes, the callback runs once.</summary>
    public override void DoClose()
    {
        callback?.Invoke();
        callback = null;
        base.DoClose();
    }

    protected override void BuildLayout(Ui ui) => BuildNotice(ui, "Tutorial|ShopCloses", "Tutorial|ShopClosesText");
}
