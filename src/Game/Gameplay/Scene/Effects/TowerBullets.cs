using KX;
using VL2.Gameplay.Modules;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The bullets of towers. Each flies in an arc to where the match says that it will meet its target.</summary>
internal sealed class TowerBullets(GameplayComponent root, VisualBulletsModule view)
{
    private const float FlashTime = 0.15f;

    /// <summary>What the last frame has shown, each with its place among the match's bullets.</summary>
    private readonly List<(int slot, BulletInfo bullet)> flying = [];

    public void UpdateVisual()
    {
        var state = root.battle.currentState;
        foreach (var (slot, bullet) in flying)
            if (state.bullets[slot].unitId != bullet.unitId) view.Land(bullet.willAtPosition);
        flying.Clear();
        foreach (var slot in state.bullets.In(state.lists.value.bullets))
        {
            flying.Add((slot, state.bullets[slot]));
            Show(state.bullets[slot]);
        }
    }

    private void Show(in BulletInfo bullet)
    {
        var tower = root.battle.gameplay.points[bullet.point].parameters;
        var time = MathF.Min(bullet.elapsedTime + root.battle.timeSinceTick, bullet.flyTime);
        var (gravity, timeLeft) = (tower.bulletGravity, bullet.flyTime - time);
        var velocity = (bullet.willAtPosition - bullet.firePoint) / bullet.flyTime;
        var place = bullet.firePoint + velocity * time + new Vector2(0, gravity * time * timeLeft / 2);
        var direction = velocity + new Vector2(0, gravity * (timeLeft - time) / 2);
        if (time < FlashTime) view.Flash(bullet.firePoint, 1 - time / FlashTime);
        view.Show(root.pictures.Get(tower.bulletViewSourceResource), place, direction, float.Clamp(time * 8, 0, 1));
    }
}
