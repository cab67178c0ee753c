using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>The capture of a building by a new owner.</summary>
public sealed class BuildingCapture(PointInfo point) : PointInfo.Module(point)
{
    private ref Values values => ref point.state.captureValues;

    /// <summary>The owner before the last capture; null if the building has never been captured.</summary>
    public Player? lastOwner => battle.players.GetByIndex(values.lastOwner - 1);

    /// <summary>Whether the building was captured at most this many seconds ago.</summary>
    public bool IsRecent(float seconds) => lastOwner != null && !battle.time.IsPast(values.lastCatchTick, seconds);

    /// <summary>Gives the building to the player who has captured it. If it is a cave, all connected caves are captured, too.</summary>
    /// <param name="skill">The skill that has captured the building without a fight, or null.</param>
    public void Catch(Player newOwner, SkillData? skill = null)
    {
        point.fight.Stop();
        var oldOwner = point.owner;
        if (point.cave == null) OnCatch(newOwner);
        else CatchCaves(newOwner);
        oldOwner.customRules.buildings.OnPointLost(point);
        newOwner.customRules.buildings.OnCatch(point, skill);
    }

    /// <summary>Captures only this building, not the caves connected to it.</summary>
    /// <param name="isGameEnd">Whether the building is taken because the match is over for its owner.</param>
    public void OnCatch(Player newOwner, bool isGameEnd = false)
    {
        var oldOwner = point.owner;
        point.fire.Extinguish();
        point.shutdown.StopFreeze();
        foreach (var effect in point.modificators) effect.OnBeforeCaught(point);
        point.fightStatistics.CountNewPoint(newOwner, oldOwner);
        point.SetOwner(newOwner);
        GiveMoraleForCapture(oldOwner, newOwner);
        point.fightStatistics.CountLostPoint(newOwner, oldOwner);
        oldOwner.smithies.OnPointDeactivated(point.buildingInfo);
        newOwner.smithies.OnPointActivated(point.buildingInfo);
        NotifyCapture(oldOwner, newOwner);
        point.upgrade.StopUpgrade(true);
        DowngradeOnCatch(newOwner);
        battle.gameplay.RaisePointCaught(oldOwner, point);
        newOwner.army.RecalculateUnitsMaxCount();
        values.lastCatchTick = battle.tick;
        values.lastOwner = oldOwner.index + 1;
        foreach (var effect in point.modificators) effect.OnAfterCaught(point);
        oldOwner.OnAfterPointCaught(oldOwner, point, isGameEnd);
        newOwner.OnAfterPointCaught(oldOwner, point, isGameEnd);
    }

    /// <summary>The level that the building will have if this player captures it, assuming that the last capture isn't recent.</summary>
    public int PredictLevel(Player newOwner)
    {
        var own = newOwner.buildings.GetBuildingInfo(point.type, point.level) ?? point.buildingInfo;
        var taken = battle.buildings[FindLower(own.parameters!, newOwner)] ?? own;
        return newOwner.customRules.buildings.GetLevelAfterCapture(taken.parameters!.level);
    }

    private void CatchCaves(Player newOwner)
    {
        foreach (var other in battle.gameplay.points)
            if (other.cave == point.cave) other.capture.OnCatch(newOwner);
    }

    private void GiveMoraleForCapture(Player oldOwner, Player newOwner)
    {
        var parameters = point.parameters;
        var gain = oldOwner.info.isNeutral ? parameters.moraleCatchNeutralPoints : parameters.moraleCatchEnemyPoints;
        point.fight.MoveMorale(oldOwner, parameters.moraleLostPoints, newOwner, gain);
        newOwner.morale.AddBattlePoints(gain);
    }

    /// <summary>A captured building loses a level, but not again if it is recaptured within a short time.</summary>
    private void DowngradeOnCatch(Player newOwner)
    {
        if (!battle.time.IsPast(values.lastCatchTick, battle.parameters.buildings.pointRecatchLevelCooldown)) return;
        if (FindLower(point.parameters, newOwner) is not 0 and var lower) point.baseModule.SetBuildingInfo(lower);
    }

    /// <returns>The id of the building one level lower, or 0 if the owner's race has none.</returns>
    private int FindLower(BuildingParametersInfo building, Player owner)
    {
        if (building.downgrade is not { } lower) return 0;
        var found = owner.buildings.Find(lower.type, lower.level);
        return battle.buildings[found]?.parameters == lower ? found : 0;
    }

    private void NotifyCapture(Player oldOwner, Player newOwner)
    {
        var race = newOwner.race;
        var (lost, caught) = point.type switch
        {
            PointInfo.Type.Tower => (race.audioLostTower, race.audioCatchTower),
            PointInfo.Type.Smithy => (race.audioLostSmithy, race.audioCatchSmithy),
            PointInfo.Type.Cave => (race.audioLostCave, race.audioCatchCave),
            PointInfo.Type.Domination => (race.audioLostPointDomination, race.audioCatchPointDomination),
            PointInfo.Type.KingOfTheHill => (race.audioLostKingOfTheHill, race.audioCatchKingOfTheHill),
            _ => (race.audioLostHouse, race.audioCatchHouse),
        };
        battle.view.PlaySound(lost, oldOwner);
        battle.view.PlaySound(caught, newOwner);
        battle.view.OnPointCaptured(point, oldOwner, newOwner);
    }

    public struct Values
    {
        public long lastCatchTick;

        /// <summary>The index of the owner before the last capture, plus 1; 0 if the building has never been captured.</summary>
        public int lastOwner;
    }
}
