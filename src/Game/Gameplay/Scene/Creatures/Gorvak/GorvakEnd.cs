/*
 * Stages the end of the battle against the giant. As soon as the state is no longer Active, Look
 * leads the camera to him and fades the HUD; the stars and the confetti wait until hasFallen is
 * true. The node stands at the giant's position, so stars and paper are placed relative to him.
 */
using KX;
using KX.Engine;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.UI.Components;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// Moves the camera to the giant when the battle against him is decided. After his defeat, stars circle his head, and confetti flies.
/// </summary>
internal sealed class GorvakEnd : Node
{
    private const float Zoom = 1.8f, Calm = 2.2f, PaperPause = 0.45f;

    private static readonly Spray paper = new("effect/confetti")
    {
        maximum = 200, life = (1.6f, 3), speed = (300, 900), direction = (55, 125), scale = (1, 1.8f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, -420), drag = 1.4f, colorOverLife = new(new(0, Color.white), new(0.8f, Color.white), new(1, Color.clear)),
    };

    private readonly GameplayComponent root;
    private readonly GorvakBoss gorvak;
    private readonly Emitter[] papers;
    private readonly Sprite[] stars;
    private float untilPaper, time;
    /// <summary>
    /// Remembers that the camera was taken, so that Look runs once more to release it when the
    /// battle is no longer over.
    /// </summary>
    private bool isFocused;

    public GorvakEnd(GameplayComponent root, GorvakBoss gorvak)
    {
        this.root = root;
        this.gorvak = gorvak;
        position = gorvak.config.position;
        // One emitter for each colour, since startColor belongs to the emitter.
        papers = [.. CelebrationComponent.colors.Select(color => Add(new Emitter(paper) { startColor = color }))];
        stars = [.. Enumerable.Range(0, 4).Select(_ => Add(new Sprite(root.pictures.Get("effect/star"))))];
    }

    /// <summary>Shows the giant once the battle is decided. Releases the camera again if a replay jumps back to an earlier time.</summary>
    protected override void Update(float elapsed)
    {
        var isOver = gorvak.values.state != GorvakBoss.State.Active;
        if (isOver || isFocused) Look(isOver, elapsed);
        ShowStars(gorvak.hasFallen, elapsed);
        if (gorvak.hasFallen) ThrowPaper(elapsed);
    }

    private void Look(bool isOver, float elapsed)
    {
        var step = float.Min(1, Calm * elapsed);
        isFocused = isOver;
        // With a cage, the view shifts 180 to the left, so that the flight of the goose fits in
        // better.
        if (isOver)
            root.cameraFocus.Lead(gorvak.config.position + new Vector2(gorvak.config.cage == null ? 0 : -180, 120 * gorvak.config.size), Zoom);
        else root.cameraFocus.Release();
        if (root.isWatched || root.hud is not { } hud) return; // spectators and replays still need the controls in the HUD
        hud.alpha += ((isOver ? 0 : 1) - hud.alpha) * step;
        root.layers.signs.alpha = hud.alpha;
    }

    private void ShowStars(bool hasFallen, float elapsed)
    {
        time += elapsed;
        for (var i = 0; i < stars.Length; i++)
        {
            // Spreads the stars evenly over a turn of 1.8 seconds. The cast is needed, as whole
            // numbers would give 0 for each star.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (time / 1.8f + i / (float)stars.Length));
            stars[i].position = new Vector2(cos * 110, 300 + sin * 24) * gorvak.config.size;
            // Before the fall the scale is 0, which hides the stars. Later a star shrinks to 1.125
            // at the top of the ellipse and grows to 1.875 at the bottom, times the giant's size,
            // so the circle seems to have depth.
            stars[i].scale = Vector2.one * ((hasFallen ? 1.5f : 0) * gorvak.config.size * (1 - 0.25f * sin));
        }
    }

    private void ThrowPaper(float elapsed)
    {
        untilPaper -= elapsed;
        if (untilPaper > 0) return;
        // All colours burst from the same random spot, 6 pieces each. The timer starts at 0, so
        // the first burst comes without delay.
        untilPaper = PaperPause;
        var position = new Vector2(GlobalRandom.Range(-700f, 700), GlobalRandom.Range(-260f, -120));
        foreach (var paper in papers) paper.Emit(6, position);
    }
}
