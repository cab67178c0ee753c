using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Films;

/// <summary>Plays a film once.</summary>
internal sealed class FilmView : WindowComponent
{
    /// <summary>The height of each black bar, relative to the height of the component.</summary>
    private const float Bar = 0.09f;
    private const float FadeTime = 0.35f;

    private readonly Pictures pictures;
    private readonly Film film;
    private readonly TextComponent text = new() { role = TextRole.Badge, textAlign = TextAlign.Center };
    private ShotView? view;
    private int index = -1;
    private float time;

    public FilmView(Pictures pictures, Film film)
    {
        (this.pictures, this.film) = (pictures, film);
        Add(text);
    }

    /// <summary>Raised after the last shot.</summary>
    public event Action? Ended;

    public override bool isOpaque => true;

    private Shot? shot => film.shots.ElementAtOrDefault(index);

    protected override void ArrangeParts() => text.Arrange(new(0, size.y * (1 - Bar), size.x, size.y * Bar));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (index == film.shots.Length) return;
        var before = time;
        time += elapsed;
        if (shot == null || time >= shot.seconds) Cut();
        else foreach (var cue in shot.cues)
            if (cue.at >= before && cue.at < time) Sound.Play(cue.sound);
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, Color.black);

    protected override void DrawChildren(Painter painter)
    {
        if (view != null && shot != null)
        {
            view.size = size;
            view.Show(time);
            view.DrawTree(painter);
            var dark = MathF.Max(1 - time / FadeTime, 1 - (shot.seconds - time) / FadeTime);
            if (dark > 0) painter.Fill(rect, Color.black.WithAlpha(dark));
        }
        painter.Fill(new Rect(0, 0, size.x, size.y * Bar), Color.black);
        painter.Fill(new Rect(0, size.y * (1 - Bar), size.x, size.y * Bar), Color.black);
        text.DrawTree(painter);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        view?.DestroyNow();
    }

    private void Cut()
    {
        (index, time) = (index + 1, 0);
        view?.Destroy();
        view = null;
        text.SetText(shot?.text ?? default);
        if (shot == null) Ended?.Invoke();
        else view = Add(new ShotView(pictures, shot));
    }
}
