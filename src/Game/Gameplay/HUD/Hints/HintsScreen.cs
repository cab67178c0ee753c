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

/// <summary>Something that the player has to know now. The match waits until they have read it, and the view comes near to what is meant.</summary>
public sealed class HintsScreen : Container
{
    private const float Closeness = 1.35f;

    /// <summary>The height of a building with its number, on the map.</summary>
    private const float BuildingHeight = 320;

    /// <summary>Seconds in which a press still meant the battle.</summary>
    private const float Surprise = 1;

    /// <summary>Seconds that most people need for the words.</summary>
    private const float ReadingTime = 4;

    private readonly BackgroundCloseable closing = new() { enabled = false };
    private HUDScreen hud = null!;
    private LocalizationKey text;
    private IReadOnlyList<Vector2> places = [];
    private Action? onOverlooked;
    private float age;

    /// <param name="places">Places that the words mean; none if what they mean can't be seen anywhere.</param>
    /// <param name="onOverlooked">Called when the player goes on with their orders before anybody could have read the words.</param>
    public void OnParametersPass(HUDScreen hud, LocalizationKey text, IReadOnlyList<Vector2> places, Action? onOverlooked = null)
    {
        this.hud = hud;
        this.text = text;
        this.places = places;
        this.onOverlooked = onOverlooked;
    }

    public override WindowObject GetNavigationDefault() => Get<ButtonComponent>()!;

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        hud.gameplay.battle.Pause();
        AudioManager.PauseSFX();
        hud.gameplay.gaze.lit = places;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Coroutines.RunWaitSeconds(() => closing.enabled = true, Surprise, this);
    }

    /// <summary>Enter answers at once, though nothing is selected while the player uses the mouse.</summary>
    public override bool OnKey(Key key, bool repeated)
        => key == Key.Enter && !repeated && WindowInput.Selected == null && Get<ButtonComponent>()!.OnClick();

    public override bool OnPointerDown(PointerEvent press) => true;

    /// <summary>A press on the words closes them, too.</summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        OnBackgroundClicked();
        return true;
    }

    /// <summary>
    /// Closes the words when a drag begins: whoever goes on with their orders needs no button. The land moves under the hand now, so the next drag
    /// counts.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (closing.enabled) Hide();
        return false;
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        hud.gameplay.gaze.lit = [];
        hud.gameplay.gaze.Release();
        if (age < ReadingTime) onOverlooked?.Invoke();
    }

    /// <summary>Lets the battle go on once the whole land is seen again.</summary>
    public override void OnHideEnd()
    {
        base.OnHideEnd();
        AudioManager.ResumeSFX();
        hud.gameplay.battle.Resume();
    }

    /// <summary>Brings what is meant into the middle of the room below the words, as near as all of it fits in there.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        age += elapsed;
        if (places.Count == 0 || !isOnScreen || state == WindowState.Hiding) return;
        var middle = places.Aggregate((sum, place) => sum + place) / places.Count;
        var (camera, covered) = (hud.gameplay.camera, Get<SpeechComponent>()!.placeOnStage.yMax);
        var height = places.Max(place => place.y) - places.Min(place => place.y) + BuildingHeight;
        var fitting = (size.y - covered) * camera.closeness / camera.zoom / height;
        hud.gameplay.gaze.Lead(middle + new Vector2(0, covered / 2 / camera.zoom), float.Clamp(fitting, 1, Closeness));
    }

    protected override void BuildLayout(Ui ui)
    {
        var speech = ui.Root(new HintSpeech(hud.controls!.player, text)).Align(Align.Center, Align.Start)
            .Margin((Theme.gap, hud.speechTop, Theme.gap, 0));
        speech.Add(ui.NextButton("Hint|Read")).SetCallback(Answer);
        ui.Module(closing);
    }

    private void Answer()
    {
        onOverlooked = null;
        Hide();
    }

    private sealed class HintSpeech : SpeechComponent
    {
        public HintSpeech(Player player, LocalizationKey said) : base(player) => text.SetText(said);
    }
}
