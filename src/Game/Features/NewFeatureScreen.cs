using KX.Content;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Features;

/// <summary>Introduces a new feature, and offers to open it. If a gift comes with the feature, the only button takes it.</summary>
public sealed class NewFeatureScreen : InfoPopupScreen
{
    private readonly SoundId sound = "reward";
    private const float GiftSize = 72;

    private readonly ListComponent things = new()
    {
        template = () => new RewardItemComponent(GiftSize).MinWidth(GiftSize).MinHeight(GiftSize), layout = new FlowLayout(Theme.gap),
    };

    private ButtonComponent later = null!;
    private TextComponent caption = null!;

    /// <summary>
    /// The rewards that come with the feature. Players who close the window by key take them, too, because no other place shows them. If the server
    /// doesn't answer, the next start offers them again.
    /// </summary>
    public CargoTO[] gifts { get; set; } = [];

    /// <summary>Called when the player wants to see the feature later.</summary>
    public Action? onLater { get; set; }

    public override void OnInit()
    {
        base.OnInit();
        CargoTO[] known = [.. gifts.Where(gift => !GameResourcesManager.Get(gift).gathersSilently)];
        things.active = caption.active = known.Length > 0;
        things.Fill<RewardItemComponent>(known.Length, (thing, i) => thing.SetInfo(known[i], RewardState.Ready, () => HideAndEnd()));
        later.active = gifts.Length == 0;
        if (gifts.Length > 0)
        {
            next.SetText("Reveal|Take");
            GetModule<BackgroundCloseable>()!.ask = () => HideAndEnd();
        }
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

    protected override WindowObject Buttons(UiBuilder ui)
    {
        caption = ui.Text("Feature|Kept");
        caption.textAlign = Stage.Drawing.TextAlign.Center;
        return ui.Column(caption, things, ui.Centered(later = ui.Button("Common|Later"), next = ui.NextButton()));
    }
}
