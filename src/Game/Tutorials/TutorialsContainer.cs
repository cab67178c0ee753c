using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>The base of tutorial messages. They have one button, which closes them.</summary>
public abstract class TutorialsContainer : Container
{
    private const float Width = 560;

    public override void OnInit()
    {
        base.OnInit();
        Get<ButtonComponent>()!.SetCallback(DoClose);
    }

    public virtual void DoClose() => Hide();

    protected static void BuildNotice(UiBuilder ui, LocalizationKey header, LocalizationKey text, params object?[] parameters)
    {
        var words = ui.Text();
        words.SetText(text, parameters);
        ui.Popup(Width, ui.Text(header, TextRole.Heading), words, ui.NextButton("Common|Ok"));
    }
}

/// <summary>Tells the player that the shop isn't unlocked yet. The button leads to the matches that unlock it.</summary>
public sealed class BeforeCampaignShopLockScreen : TutorialsContainer
{
    private Action? callback;

    public void OnParametersPass(Action callback) => this.callback = callback;

    /// <summary>Closes the window. The callback is called only once, even if the player presses several times.</summary>
    public override void DoClose()
    {
        callback?.Invoke();
        callback = null;
        base.DoClose();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        BuildNotice(ui, "Tutorial|ShopClosed", "Tutorial|ShopClosedText",
            SocialUtils.player.features.GetMatchesLeft(FeaturesManager.GetInfo(FeatureId.Shop)!));
        ui.Module(new BackgroundCloseable());
    }
}

/// <summary>Tells the player that the shop, which is behind this window, is unlocked.</summary>
public sealed class AfterCampaignShopLockScreen : TutorialsContainer
{
    protected override void BuildLayout(UiBuilder ui)
    {
        BuildNotice(ui, "Tutorial|ShopOpen", "Tutorial|ShopOpenText");
        ui.Module(new BackgroundCloseable { onlyByKey = true }); // the message is shown only once, so a press beside it doesn't close it
    }
}
