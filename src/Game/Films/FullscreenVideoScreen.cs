using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;

namespace VL2.Films;

/// <summary>Shows a film on the whole screen. Any press leads out of it.</summary>
public sealed class FullscreenVideoScreen : Container
{
    private readonly double start = Frame.RealTime;
    private Pictures pictures = null!;
    private Film film = null!;
    private Action? onClose;
    private SoundId music;

    /// <param name="onClose">Hears once that it is over, however it has ended.</param>
    public void OnParametersPass(Pictures pictures, Film film, Action? onClose = null)
        => (this.pictures, this.film, this.onClose) = (pictures, film, onClose);

    protected override bool showsPrompts => false;

    public override void OnInit()
    {
        base.OnInit();
        Get<FilmView>()!.Ended += Close;
        BackgroundClicked += Skip;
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
        if (!repeated) Skip();
        return true;
    }

    public override bool OnPadButton(PadButton button)
    {
        Skip();
        return true;
    }

    protected override void BuildLayout(Ui ui) => ui.Root(new FilmView(pictures, film));

    private void Skip()
    {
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
