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

/// <summary>
/// Something that the player has to know now. The match waits until they have read it. The land keeps its place, since they may just aim at something
/// there, and a light lies on what is meant.
/// </summary>
public sealed class HintsScreen : Container
{
    /// <summary>The height of most words, with which they stay at the upper edge of the screen, as in lessons.</summary>
    private const float LeastRoom = 100;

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

    /// <summary>
    /// A press anywhere closes the words, and is left to the card or button that was pressed beside them. On the land it means no order: most people
    /// press there only to go on.
    /// </summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        OnBackgroundClicked();
        return MeansWords(click) || WindowInput.FindAt(click.position) is not WindowComponent;
    }

    /// <summary>
    /// Closes the words when a drag begins, and leaves it to the battle: whoever goes on with their orders needs no button. Only a press on the words
    /// that isn't steady means nothing below them. Words that aren't told again stay at first, since the drag was begun without knowing of them.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (!closing.enabled && onOverlooked == null) return false;
        Hide();
        return MeansWords(press);
    }

    /// <summary>Lets the battle go on at once: the end of a pause takes all orders out of people's hands, and the next may just begin.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        AudioManager.ResumeSFX();
        hud.gameplay.battle.Resume();
        hud.gameplay.gaze.lit = [];
        if (age < ReadingTime) onOverlooked?.Invoke();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        age += elapsed;
    }

    protected override void BuildLayout(Ui ui)
    {
        var speech = ui.Root(new HintSpeech(hud.controls!.player, text)).Align(Align.Center, FindEdge())
            .Margin((Theme.gap, hud.speechTop, Theme.gap, StripComponent.Height + Theme.smallGap));
        speech.Add(ui.NextButton("Hint|Read")).SetCallback(Answer);
        ui.Module(closing);
    }

    /// <summary>
    /// The words stand above what they mean, or below it where there is more room. Those about nothing on the land keep off the player's villages.
    /// </summary>
    private Align FindEdge()
    {
        var (gaze, land) = (hud.gameplay.gaze, hud.landPlace);
        var seen = places.Count > 0 ? places : [.. hud.gameplay.battle.gameplay.points.Where(point => point.owner == hud.controls!.player)
            .Select(point => point.position).Where(place => land.Contains(gaze.Foresee(place)))];
        if (seen.Count == 0) return Align.Start;
        var above = seen.Min(place => gaze.Foresee(place + new Vector2(0, SeenThings.Roof)).y) - hud.speechTop;
        var below = land.yMax - GameplayHUDComponent.Height - seen.Max(place => gaze.Foresee(place).y);
        return above >= below || (places.Count > 0 && above >= LeastRoom) ? Align.Start : Align.End;
    }

    private bool MeansWords(PointerEvent press) => Get<HintSpeech>()!.placeOnStage.Contains(press.position);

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
