using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Popups;

namespace VL2.Features;

/// <summary>Tells of a part of the game that has just opened. Its button leads there.</summary>
public sealed class NewFeatureScreen : InfoPopupScreen
{
    private readonly SoundId sound = "reward";
    private ButtonComponent later = null!;

    /// <summary>Called when the player wants to see it another time.</summary>
    public Action? onLater { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        later.SetCallback(() =>
        {
            Hide();
            onLater?.Invoke(); // before anything else that waits
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Sound.Play(sound);
        Get<ImageComponent>()!.motion.Hop();
    }

    /// <summary>It opens by itself, perhaps just below a hand that wants to press "Play".</summary>
    protected override bool isToldOnce => true;

    protected override WindowObject Buttons(Ui ui) => ui.Centered(later = ui.Button("Common|Later"), next = ui.NextButton());
}
