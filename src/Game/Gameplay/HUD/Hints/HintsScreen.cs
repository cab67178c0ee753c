using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Managers;
using VL2.UI;

namespace VL2.Gameplay.HUD;

/// <summary>Shows an important explanation, and pauses the match until the player closes it.</summary>
public sealed class HintsScreen : Container
{
    /// <summary>
    /// Seconds after opening in which a click beside the button doesn't close the text, because it was probably meant for the match.
    /// </summary>
    private const float Surprise = 1;

    /// <summary>Seconds that most people need to read the text.</summary>
    private const float ReadingTime = 4;

    private readonly BackgroundCloseable closing = new() { enabled = false };
    private HUDScreen hud = null!;
    private LocalizationKey text;
    private IReadOnlyList<Vector2> positions = [];
    private Action? onOverlooked;
    private float age;

    /// <param name="positions">The positions on the map that the text is about; empty if there are none.</param>
    /// <param name="onOverlooked">Called if the player closes the text too early to have read it, unless they press its button.</param>
    public void OnParametersPass(HUDScreen hud, LocalizationKey text, IReadOnlyList<Vector2> positions, Action? onOverlooked = null)
    {
        this.hud = hud;
        this.text = text;
        this.positions = positions;
        this.onOverlooked = onOverlooked;
    }

    public override WindowObject GetNavigationDefault() => Get<ButtonComponent>()!;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        hud.gameplay.battle.Pause();
        AudioManager.PauseSFX();
        hud.gameplay.cameraFocus.lit = positions;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Coroutines.RunWaitSeconds(() => closing.enabled = true, Surprise, this);
    }

    /// <summary>Enter presses the button even if nothing is selected. That is usually so while the player uses the mouse.</summary>
    public override bool OnKey(Key key, bool repeated)
        => key == Key.Enter && !repeated && WindowInput.Selected == null && Get<ButtonComponent>()!.OnClick();

    public override bool OnPointerDown(PointerEvent press) => true;

    /// <summary>
    /// Closes the text, unless it has just appeared. If a click beside the text closes it, this click is also passed on to what is below the window.
    /// </summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        OnBackgroundClicked();
        return IsOnText(click) || WindowInput.FindAt(click.position) is not WindowComponent;
    }

    /// <summary>
    /// Closes the text when a drag begins. A drag beside the text continues on the map, so that the player can give orders at once. If the text won't
    /// be shown again, drags are ignored at first, because the player may not have noticed it yet.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (!closing.enabled && onOverlooked == null) return false;
        Hide();
        return IsOnText(press);
    }

    /// <summary>
    /// Resumes the match as soon as the window begins to close. The end of a pause cancels what the players have begun, such as a half-drawn order,
    /// so it must come before the player's next order.
    /// </summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        AudioManager.ResumeSFX();
        hud.gameplay.battle.Resume();
        hud.gameplay.cameraFocus.lit = [];
        if (age < ReadingTime) onOverlooked?.Invoke();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        age += elapsed;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var speech = ui.Root(new HintSpeech(hud, text, positions));
        speech.Add(ui.NextButton("Hint|Read")).SetCallback(Answer);
        ui.Module(closing);
    }

    private bool IsOnText(PointerEvent press) => Get<HintSpeech>()!.placeOnStage.Contains(press.position);

    private void Answer()
    {
        onOverlooked = null;
        Hide();
    }

    /// <summary>The explanation. It is where it hides as little as possible, above all not what it is about.</summary>
    private sealed class HintSpeech : SpeechComponent
    {
        /// <summary>The smallest width of the panel, and the largest width at which the text is below the portrait instead of beside it.</summary>
        private const float LeastWidth = 240, NarrowWidth = 350;

        private static readonly LineLayout row = LineLayout.Row(Theme.gap), column = LineLayout.Column(Theme.smallGap);

        private readonly PanelPlacement placement;
        private readonly IReadOnlyList<Vector2> positions;

        public HintSpeech(HUDScreen hud, LocalizationKey said, IReadOnlyList<Vector2> positions) : base(hud.playerInput!.player)
        {
            this.positions = positions;
            box.largest = HUDScreen.MaxGrowth;
            placement = new(hud, this, LeastWidth, box.largest);
            text.role = TextRole.Strong; // smaller than other speeches, to leave more of the map visible
            text.MaxWidth(TextWidth).Grow();
            text.SetText(said);
        }

        public override Vector2 Measure(Vector2 available)
        {
            layout = available.x <= NarrowWidth ? column : row;
            return base.Measure(available);
        }

        public override void Arrange(Rect bounds)
        {
            var found = placement.Keep(new((width, scale) => scale * Measure(new(width, bounds.height)), places: positions));
            scale = Vector2.one * placement.scale;
            base.Arrange(Unscale(found));
        }
    }
}
