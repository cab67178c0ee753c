using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>A light on the ground around the buildings that a lesson means.</summary>
internal sealed class HighlightView(GameplayComponent gameplay) : Node
{
    private const float Size = 1.5f, Pulse = 0.15f, PulseTime = 1.2f;

    private Highlight? shown;
    private float time;

    protected override void Update(float elapsed)
    {
        time += elapsed;
        var lessons = gameplay.battle.tutorials;
        var wanted = lessons.Find<Highlight>(lessons.values.light);
        if (wanted != shown) Show(wanted);
        var scale = Size + Pulse * MathF.Sin(time / PulseTime * MathF.Tau);
        foreach (var light in Children) light.scale = new(scale, scale * gameplay.battle.parameters.world.aspectRatio);
    }

    private void Show(Highlight? wanted)
    {
        shown = wanted;
        foreach (var light in Children.ToArray()) light.Destroy();
        foreach (var index in wanted?.points ?? [])
            if (gameplay.battle.gameplay.GetPointInfo(index) is { } point)
                Add(new Sprite(gameplay.pictures.Get("order/halo")) { position = point.position, color = Theme.accent });
    }
}
