using KX;
using KX.Engine;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Gathers the souls of the fallen until there are enough of them to rise.</summary>
public sealed class GraveyardModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.graveyardValues;

    public MapEnvironmentModule.Graveyard.Mode parameters => battle.setup.isCampaign
        ? battle.map.environment.graveyard.localGame
        : battle.map.environment.graveyard.networkGame;

    /// <summary>A unit has fallen in a fight for a building. Where the neutral side attacks, all souls are lost.</summary>
    /// <returns>Whether its soul comes here.</returns>
    public bool RegisterBuildingSoul(Vector2 position, Player attacker, Player unitOwner)
        => !attacker.info.isNeutral && RegisterSpaceAreaSoul(position, unitOwner, SoulEffect.None);

    /// <summary>A unit has fallen on its way. Those of the neutral side find no rest.</summary>
    /// <returns>Whether its soul comes here.</returns>
    public bool RegisterSpaceAreaSoul(Vector2 position, Player unitOwner, SoulEffect effect)
    {
        if (unitOwner.info.isNeutral) return false;
        battle.units.souls.SpawnSoul(unitOwner, position, point, effect);
        return true;
    }

    /// <summary>The last soul that finds a place wakes the dead. While they get ready and leave, others are lost.</summary>
    /// <returns>Whether the soul finds a place.</returns>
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

    /// <summary>The dead go where the players were last busy, as many to each building as it holds.</summary>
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
