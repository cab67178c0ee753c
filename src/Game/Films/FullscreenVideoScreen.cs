using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.UI;

namespace VL2.Films;

/// <summary>Shows a film in full screen. The first press only shows the skip button, so that the film isn't skipped by mistake.</summary>
public sealed class FullscreenVideoScreen : Container
{
    private const float ButtonTime = 3;

    private readonly double start = Frame.RealTime;
    private ButtonComponent skip = null!;

    /// <summary>Seconds until the skip button is hidden again.</summary>
    private float left;

    private Pictures pictures = null!;
    private Film film = null!;
    private Action? onClose;
    private SoundId music;

    /// <param name="onClose">Called once when the film has ended or was skipped.</param>
    public void OnParametersPass(Pictures pictures, Film film, Action? onClose = null)
        => (this.pictures, this.film, this.onClose) = (pictures, film, onClose);

    protected override bool showsPrompts => false;

    public override void OnInit()
    {
        base.OnInit();
        Get<FilmView>()!.Ended += Close;
        BackgroundClicked += ShowSkip;
        foreach (var shot in film.shots.DistinctBy(shot => shot.land)) ShotView.Prepare(pictures, shot, WindowSystem.screen.width);
    }

    public override void OnShowBegin()
    {
        base.OnShowBegin();
        music = Sound.music;
        if (!film.music.isEmpty) Sound.music = film.music;
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        Sound.music = music;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (!repeated) Press(key is Key.Escape or Key.Enter or Key.Space);
        return true;
    }

    public override bool OnPadButton(PadButton button)
    {
        Press(button is PadButton.South or PadButton.East or PadButton.Start);
        return true;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Root(new FilmView(pictures, film));
        skip = ui.Root(ui.Button("Film|Skip", "icon/arrow")).Align(Align.End, Align.End).Margin(Theme.gap);
        (skip.showOnStart, skip.skipsNavigation) = (false, true);
        skip.SetCallback(Skip);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        left -= elapsed;
        if (left <= 0 && skip.isVisible) skip.Hide();
    }

    /// <param name="leadsOn">Whether the pressed key or button normally confirms, continues or closes.</param>
    private void Press(bool leadsOn)
    {
        if (!leadsOn || left <= 0)
        {
            ShowSkip();
            return;
        }
        Skip();
        WindowInput.IgnoreKeysBriefly();
    }

    private void ShowSkip()
    {
        left = ButtonTime;
        skip.SetShown(true);
    }

    private void Skip()
    {
        WindowInput.IgnoreClicksAt(skip.placeOnStage); // the next window can have a button there, and a double click would press it
        AnalyticsManager.SendEvent("trailer_skip", ("time", $"{Frame.RealTime - start:0}"));
        Close();
    }

    private void Close()
    {
        Hide();
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }
}
