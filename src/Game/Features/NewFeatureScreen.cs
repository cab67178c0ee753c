using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Popups;

namespace VL2.Features;

/// <summary>Introduces a new feature, and offers to open it.</summary>
public sealed class NewFeatureScreen : InfoPopupScreen
{
    private readonly SoundId sound = "reward";
    private ButtonComponent later = null!;

    /// <summary>Called when the player wants to see the feature later.</summary>
    public Action? onLater { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        later.SetCallback(() =>
        {
            Hide();
            onLater?.Invoke(); // called at once, because another queued window can open in the next frame
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Sound.Play(sound);
        Get<ImageComponent>()!.motion.Hop();
    }

    /// <summary>A press outside doesn't close the window, because it can open just when the player wants to press "Play".</summary>
    protected override bool isShownOnce => true;

    protected override WindowObject Buttons(Ui ui) => ui.Centered(later = ui.Button("Common|Later"), next = ui.NextButton());
}
