using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Popups;

/// <summary>A short message over everything else, which disappears by itself. It doesn't block the windows below.</summary>
public sealed class HintScreen : Container
{
    // The minimum display time in seconds, and the additional time for each letter.
    private const float MinTime = 1.5f, TimePerLetter = 0.05f;
    private const float Width = 520, PlaceFromTop = 130;

    private LocalizationKey keyText;

    public HintScreen() => isOverlay = letsPointerThrough = true;

    public void OnParametersPass(LocalizationKey keyText) => this.keyText = keyText;

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>()!.SetText(keyText);
    }

    /// <summary>Replaces the previous message.</summary>
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        foreach (var last in WindowSystem.Windows.OfType<HintScreen>().Where(hint => hint != this).ToArray()) last.HideAtOnce();
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Coroutines.RunWaitSeconds(() => Hide(), MinTime + TimePerLetter * Get<TextComponent>()!.text.Length, this);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var text = ui.Text(default, TextRole.Button);
        text.textAlign = TextAlign.Center;
        ui.Root(ui.Panel(PanelKind.Wood, text).Padding((Theme.panelPadding, Theme.gap)).MaxWidth(Width).Align(Align.Center, Align.Start)
            .Margin((0, PlaceFromTop, 0, 0)));
    }
}
