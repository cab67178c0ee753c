using KX;
using KX.Engine;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Collects the souls of dead units. When there are enough, the dead rise again.</summary>
public sealed class GraveyardModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.graveyardValues;

    public MapEnvironmentModule.Graveyard.Mode parameters => battle.setup.isCampaign
        ? battle.map.environment.graveyard.localGame
        : battle.map.environment.graveyard.networkGame;

    /// <summary>Sends a soul from a fight for a building to the graveyard, unless the attacker or the dead unit is neutral.</summary>
    /// <returns>Whether the graveyard accepts the soul.</returns>
    public bool RegisterBuildingSoul(Vector2 position, Player attacker, Player unitOwner)
        => !attacker.info.isNeutral && RegisterSpaceAreaSoul(position, unitOwner, DeathCause.None);

    /// <summary>Sends the soul of a dead unit to the graveyard, unless the unit was neutral.</summary>
    /// <returns>Whether the graveyard accepts the soul.</returns>
    public bool RegisterSpaceAreaSoul(Vector2 position, Player unitOwner, DeathCause effect)
    {
        if (unitOwner.info.isNeutral) return false;
        battle.units.souls.SpawnSoul(unitOwner, position, point, effect);
        return true;
    }

    /// <summary>
    /// Called when a soul has arrived at the building. The last soul that a graveyard needs starts the countdown until the dead rise.
    /// </summary>
    /// <returns>Whether the soul joins the garrison.</returns>
    public bool OnSoulCame()
    {
        if (point.type != PointInfo.Type.Graveyard) return true;
        if (values.readyTimer > 0) return false;
        if (point.garrison.value < parameters.graveyardLimit - 1) return true;
        if (IsAnybodyLeaving()) return false;
        values.readyTimer = parameters.awaitDuration;
        return true;
    }

    public override void AdvanceTick(float deltaTime)
    {
        ref var timer = ref values.readyTimer;
        if (timer <= 0 || parameters.graveyardLimit < 1) return;
        timer = MathF.Max(timer - deltaTime, 0);
        if (timer == 0) MoveUnits();
    }

    /// <summary>Sends the dead to the building that each player has last defended or gained.</summary>
    private void MoveUnits()
    {
        List<PointInfo> targets = [];
        foreach (var player in battle.players.players)
        {
            if (battle.gameplay.GetPointInfo(player.buildings.lastActionBuildingId) is not { } target) continue;
            if (targets.Contains(target))
            {
                Log.Debug("!!!!!!!!!!!!! targets.Contains!");
                continue;
            }
            targets.Add(target);
            point.garrison.Go(target, (int)target.garrison.value);
        }
        battle.view.PlaySound(point.parameters.graveyardSFX, null, point.position);
    }

    private bool IsAnybodyLeaving()
    {
        foreach (var group in battle.units.groups)
            if (group.fromPoint == point && !group.closed) return true;
        return false;
    }

    public struct Values
    {
        /// <summary>Seconds until the dead rise; 0 while souls are gathered.</summary>
        public float readyTimer;
    }
}
