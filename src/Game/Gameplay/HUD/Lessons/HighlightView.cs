/*
 * Each frame compares the positions lit by the camera focus, followed by those of the lesson's
 * current highlight, with the ones on display, and rebuilds the halo sprites only when they
 * differ. All halos then pulse together.
 */
using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>Highlights the places on the map that a lesson or a hint is about.</summary>
internal sealed class HighlightView(GameplayComponent gameplay) : Node
{
    private const float Size = 1.5f, Pulse = 0.15f, PulseTime = 1.2f;

    private Vector2[] shown = [];
    private float time;

    protected override void Update(float elapsed)
    {
        time += elapsed;
        // Lazy: the comparison runs this query, and a change runs it again to fill the array.
        var wanted = gameplay.cameraFocus.lit.Concat(FindHighlighted(gameplay.battle));
        if (!wanted.SequenceEqual(shown)) Show([.. wanted]);
        // Swings between 1.35 and 1.65 every 1.2 seconds; at 0.3 seconds the sine is 1, giving
        // 1.65.
        var scale = Size + Pulse * MathF.Sin(time / PulseTime * MathF.Tau);
        foreach (var light in Children) light.scale = new(scale, scale * gameplay.battle.parameters.world.aspectRatio);
    }

    /// <summary>The positions of the buildings that the lesson is about.</summary>
    internal static IEnumerable<Vector2> FindHighlighted(Battle battle)
        => (battle.tutorials.Find<Highlight>(battle.tutorials.values.light)?.points ?? []).Select(battle.gameplay.GetPointInfo).OfType<PointInfo>()
            .Select(point => point.position);

    private void Show(Vector2[] wanted)
    {
        shown = wanted;
        // Loops over a copy, so that destroying lights can't disturb the enumeration.
        foreach (var light in Children.ToArray()) light.Destroy();
        foreach (var position in wanted) Add(new Sprite(gameplay.pictures.Get("order/halo")) { position = position, color = Theme.accent });
    }
}
