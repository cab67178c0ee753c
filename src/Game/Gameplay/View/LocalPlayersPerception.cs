using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>What the local players can see, count and hear of a match.</summary>
public sealed class LocalPlayersPerception(Battle battle)
{
    /// <summary>Positions relative to a building's centre. The building is visible in the fog if one of them is.</summary>
    private static readonly Vector2[] buildingPlaces = [new(0, 0), new(-100, 0), new(100, 0), new(0, -50), new(0, 50)];

    private readonly Modules.FogOfWar.Module? fogOfWar = battle.GetModule<Modules.FogOfWar.Module>();

    /// <summary>The visible part of the map in a battle royale; the whole map in other matches.</summary>
    public BattleRoyalFrame frame { get; } = new(battle);

    public bool areCountsOpen => battle.status is Battle.Status.Stopped or Battle.Status.WaitingForGameStart;

    public bool IsVisible(Vector2 position) => frame.Contains(position) && fogOfWar?.IsVisible(position) != false;

    public bool IsVisible(PointInfo point)
    {
        if (!frame.Contains(point.position)) return false;
        foreach (var position in buildingPlaces)
            if (fogOfWar?.IsVisible(point.position + position) != false) return true;
        return false;
    }

    public bool IsVisible(Unit unit) => IsVisible(unit.position) && !IsHidden(unit);

    public bool IsVisible(UnitGroup group)
    {
        foreach (var unit in group.units)
            if (!unit.values.isDead && IsVisible(unit)) return true;
        return false;
    }

    /// <summary>Whether the players here may notice the cast of a skill at this position. Some skills are secret.</summary>
    public bool IsNoticed(SkillItem skill, Vector2 position)
        => battle.players.IsShownHere(skill.skillData.sfxPlayersFilter, skill.owner) && IsVisible(position);

    /// <summary>Whether a player is on the side of the local players, or is the one whose view of a battle royale is shown.</summary>
    public bool IsOurs(Player owner)
        => !owner.info.isNeutral && (owner == frame.owner || battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false));

    /// <summary>Whether tall grass or a skill hides a unit from the local players. It never hides the units of their own side.</summary>
    public bool IsHidden(Unit unit)
        => unit.visibility.invisible && !battle.players.InAllianceWithAnyLocalPlayer(unit.owner, includeSpectators: true);

    /// <summary>Whether the local players know the number of units in a building.</summary>
    public bool IsCountKnown(PointInfo point) => areCountsOpen || (IsVisible(point) && !IsCountSecret(point));

    /// <summary>Whether the number of units in a visible building is secret.</summary>
    public bool IsCountSecret(PointInfo point)
    {
        var rules = battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator) ? null : battle.players.firstLocalPlayer?.customRules.sight;
        if (rules?.IsHidden(point) == true) return true;
        if (rules?.IsShown(point) == true) return false;
        return !IsCountOpen(point) || IsCovered(point);
    }

    /// <summary>Whether an effect such as smoke hides the garrison from the local players.</summary>
    public bool IsCovered(PointInfo point)
    {
        foreach (var effect in point.modificators)
            if (effect.isHidingCount && !battle.players.InAllianceWithAnyLocalPlayer(effect.owner, includeSpectators: false)) return true;
        return false;
    }

    /// <summary>Whether the local players can hear a sound. In the fog they only hear their own side.</summary>
    public bool IsHeard(Player? owner, Vector2? position)
    {
        if (battle.HasMode(Battle.Mode.NoHUD)) return false;
        if (position is not { } there || IsVisible(there)) return true;
        return frame.Contains(there) && battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false);
    }

    /// <summary>Whether the local players would know the number of units in a building if no smoke covered it.</summary>
    private bool IsCountOpen(PointInfo point)
        => battle.ContainsFlag(BattleFlags.ShowAllClouds) || point.owner.info.isNeutral || point.type == PointInfo.Type.Cave
            || IsOurs(point.owner) || IsShownBySkill(point);

    /// <summary>Whether a skill reveals the number of units in a building. Called in each frame, so it must not allocate memory.</summary>
    private bool IsShownBySkill(PointInfo point)
    {
        foreach (var player in battle.players.players)
            if (player.isLocalNotBot)
                foreach (var effect in player.modificators)
                    if (effect.IsShowingCount(point)) return true;
        foreach (var effect in point.modificators)
            if (effect.isShowingCount && battle.players.InAllianceWithAnyLocalPlayer(effect.owner, includeSpectators: false)) return true;
        return false;
    }
}
