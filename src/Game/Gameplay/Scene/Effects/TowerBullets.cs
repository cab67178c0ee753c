/*
 * Shows the bullets in the state of the match through the VisualBulletsModule. UpdateVisual first
 * compares the bullets remembered from the last call with their slots to find those that have
 * ended, then remembers and shows the current ones. Show derives the whole flight from the elapsed
 * time and adds the harmless extra bullets, while FindFlight chooses picture and gravity.
 */
using KX;
using KX.Content;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>Draws the bullets of towers. Additional ones that harm nobody make the towers seem to fire faster.</summary>
internal sealed class TowerBullets(GameplayComponent root, VisualBulletsModule view)
{
    private const float FlashTime = 0.15f;

    /// <summary>The bullets of the last frame, each with its slot in the state of the match.</summary>
    private readonly List<(int slot, BulletInfo bullet)> flying = [];

    private BattleParametersInfo.Effects parameters => root.battle.parameters.effects;

    public void UpdateVisual(float deltaTime)
    {
        var state = root.battle.currentState;
        // A slot can hold a different bullet by now, so the unit and flight time are compared too.
        // The remembered bullet still tells where the impact belongs.
        foreach (var (slot, bullet) in flying)
            if ((state.bullets[slot].unitId, state.bullets[slot].flyTime) != (bullet.unitId, bullet.flyTime)) view.ShowImpact(bullet.willAtPosition);
        flying.Clear();
        foreach (var slot in state.bullets.In(state.lists.value.bullets))
        {
            flying.Add((slot, state.bullets[slot]));
            Show(state.bullets[slot], deltaTime);
        }
    }

    private void Show(in BulletInfo bullet, float deltaTime)
    {
        var (look, gravity) = FindFlight(bullet);
        if (look.isEmpty) return; // the tower has meanwhile been replaced by a building without bullets
        // The limit keeps a bullet at its target until it leaves the state.
        var time = MathF.Min(bullet.elapsedTime + root.battle.clock.timeSinceTick, bullet.flyTime);
        var timeLeft = bullet.flyTime - time;
        var velocity = (bullet.willAtPosition - bullet.firePoint) / bullet.flyTime;
        // The arc is 0 at both ends. With gravity 100 and a flight of 2 seconds it is 100 * 1 * 1
        // / 2 = 50 high halfway.
        var position = bullet.firePoint + velocity * time + new Vector2(0, gravity * time * timeLeft / 2);
        // This is the derivative of the position, so the bullet points along its curve.
        var direction = velocity + new Vector2(0, gravity * (timeLeft - time) / 2);
        if (time < FlashTime) view.Flash(bullet.firePoint, 1 - time / FlashTime);
        var picture = root.pictures.Get(look);
        view.Show(picture, position, direction, float.Clamp(time * 8, 0, 1));
        var pause = parameters.towerVisualAttackTime;
        // True in the frame in which time passes a multiple of the pause: with a pause of 0.2,
        // going from 0.39 to 0.41 raises the quotient from 1 to 2.
        if (time < bullet.flyTime && (int)(time / pause) > (int)((time - deltaTime) / pause))
            view.Add(bullet.firePoint, bullet.willAtPosition + FindMiss(), picture);
    }

    private (PictureId look, float gravity) FindFlight(in BulletInfo bullet)
    {
        if (bullet.point < 0 && root.battle.skills.catalog.GetEffect(bullet.effect) is PositionFlyingTower flying)
            return (flying.bulletViewSource, flying.bulletGravity);
        var tower = root.battle.gameplay.points[bullet.point].parameters;
        var charge = root.battle.skills.catalog.GetEffect(bullet.effect) as PointsChargeTower;
        // A charge without a picture keeps the tower's, and the gravity is the tower's in both
        // cases.
        return (charge is { bulletViewSource.isEmpty: false } ? charge.bulletViewSource : tower.bulletViewSourceResource, tower.bulletGravity);
    }

    private Vector2 FindMiss()
    {
        var range = parameters.bulletRandomRange;
        return new(GlobalRandom.Range(-range, range), GlobalRandom.Range(-range, range) * root.battle.parameters.world.aspectRatio);
    }
}
