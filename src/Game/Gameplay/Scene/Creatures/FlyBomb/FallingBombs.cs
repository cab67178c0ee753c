using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment;
using FlyBomb = VL2.Gameplay.Modules.Environment.FlyBomb;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The bombs on their way down. Their shadows say where they will land.</summary>
internal sealed class FallingBombs(GameplayComponent root, FlyBomb flyBomb, Action onDropped) : Node
{
    private const float Turns = 260;

    private readonly Swarm shadows = root.layers.flat.Add(new Swarm());
    private readonly Swarm bombs = root.layers.above.Add(new Swarm());
    private readonly Picture shadow = root.pictures.Get("effect/shadow");
    private readonly Picture picture = root.pictures.Get("creature/pelican/bomb");
    private int shown;

    protected override void Update(float elapsed)
    {
        shadows.Clear();
        bombs.Clear();
        foreach (var bomb in flyBomb.bombs.all) Show(bomb);
        if (bombs.Count > shown) onDropped();
        shown = bombs.Count;
    }

    private void Show(in DroppedBombs.Bomb bomb)
    {
        var time = bomb.time + root.battle.clock.timeSinceTick;
        var (place, height) = (bomb.GetPlace(time), MathF.Max(0, flyBomb.bombs.GetHeight(bomb, time)));
        if (!root.perception.IsVisible(place)) return;
        var nearness = 1 - height / bomb.height;
        shadows.Add(new()
        {
            picture = shadow, position = place, scale = Vector2.one * (1 + nearness), color = Color.white.WithAlpha(0.4f + 0.6f * nearness),
        });
        bombs.Add(new()
        {
            picture = picture, position = place + new Vector2(0, height), scale = Vector2.one, angle = -Turns * time, color = Color.white,
        });
    }
}
