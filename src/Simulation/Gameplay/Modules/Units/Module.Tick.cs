namespace VL2.Gameplay.Modules.Units;

public sealed partial class Module
{
    /// <summary>How much a snowstorm takes in this tick from the life of a unit without any resistance.</summary>
    internal float cold { get; private set; }

    /// <summary>Whether any unit was armed in this tick. Mostly none is, and then nobody needs to be asked.</summary>
    internal bool hasArmedUnits { get; set; }

    /// <summary>First all units move. Then towers and armed units look for targets among them.</summary>
    public override void AdvanceTick(float deltaTime)
    {
        cold = GetCold(deltaTime);
        hasArmedUnits = false;
        foreach (var player in battle.players.allPlayers) player.unitsMap.Clear();
        foreach (var group in groups)
        {
            group.AdvanceTick(deltaTime);
            if (group.closed && group.values.count < 1) Remove(group);
            battle.host.work.OnStep();
        }
        battle.towers.UpdateTowers();
        if (hasArmedUnits && battle.parameters.unitsAttack.enabled) FireUnits(deltaTime);
        souls.AdvanceTick(deltaTime);
    }

    private float GetCold(float deltaTime)
    {
        var killSpeed = battle.parameters.weather.blizzardUnitKillSpeed;
        return killSpeed > 0 ? battle.environment.weather.GetBlizzardFactor() * deltaTime / killSpeed : 0;
    }

    private void FireUnits(float deltaTime)
    {
        foreach (var group in groups)
            foreach (var unit in group.units) unit.shooting.TryFire(deltaTime);
    }

    private void Remove(UnitGroup group)
    {
        battle.environment.OnGroupRemoving(group);
        battle.currentState.groups.Remove(ref lists.groups, group.slot);
    }
}
