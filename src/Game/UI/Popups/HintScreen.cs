using KX;
using KX.Content;
using Stage.Windows.Components;

namespace VL2.UI.Popups;

/// <summary>A few words over everything else that vanish by themselves. Presses reach what lies below.</summary>
public sealed partial class HintScreen : Container
{
    // Seconds to notice the words, and to read each letter.
    private const float LeastTime = 1.5f, TimePerLetter = 0.05f;

    private LocalizationKey keyText;

    public HintScreen() => isOverlay = letsPointerThrough = true;

    public void OnParametersPass(LocalizationKey keyText) => this.keyText = keyText;

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>()!.SetText(keyText);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Coroutines.RunWaitSeconds(() => Hide(), LeastTime + TimePerLetter * Get<TextComponent>()!.text.Length, this);
    }
}
