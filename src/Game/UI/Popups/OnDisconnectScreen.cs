using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.UI.Popups;

/// <summary>Tells a player or a spectator why they can't stay in a match. Closes by itself.</summary>
public sealed class OnDisconnectScreen : Container
{
    private LocalizationKey key;
    private TextComponent text = null!;

    /// <summary>Seconds of game time until the window closes.</summary>
    public float timeout { get; set; } = 3;

    public OnDisconnectScreen() => opensByItself = true;

    public void OnParametersPass(LocalizationKey key) => this.key = key;

    public override void OnInit()
    {
        base.OnInit();
        text = Get<TextComponent>()!;
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        if (!key.IsNone()) text.SetText(key);
    }

    /// <summary>Closes the window with Enter, although there is no button. Gamepads send the same key.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key != Key.Enter || repeated) return false;
        Hide();
        return true;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Coroutines.RunWaitSeconds(() => Hide(), timeout, this);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(560, ui.Image("icon/warning").Size(96, 96), ui.Text("OnDisconnect|Text"));
        ui.Module(new BackgroundCloseable());
    }
}
