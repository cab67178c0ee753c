using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// What the local player can see, count and hear of a match. Everything that shows something or plays a sound has to check here first.
/// </summary>
public sealed class Perception(Battle battle)
{
    /// <summary>
    /// Positions relative to a building's centre. The building is visible if one of them is. Vertical distances are smaller, because the land is seen
    /// at an angle.
    /// </summary>
    private static readonly Vector2[] buildingPlaces = [new(0, 0), new(-100, 0), new(100, 0), new(0, -50), new(0, 50)];

    private readonly Modules.FogOfWar.Module? fogOfWar = battle.GetModule<Modules.FogOfWar.Module>();

    /// <summary>The visible part of the map, in matches where players don't see all of it.</summary>
    public ShownFrame frame { get; } = new(battle);

    public bool areCountsOpen => battle.status is Battle.Status.Stopped or Battle.Status.WaitingForGameStart;

    /// <summary>Whether a position is visible, and not in the fog.</summary>
    public bool IsVisible(Vector2 place) => frame.Contains(place) && fogOfWar?.IsVisible(place) != false;

    /// <summary>Whether any part of a building is visible.</summary>
    public bool IsVisible(PointInfo point)
    {
        if (!frame.Contains(point.position)) return false;
        foreach (var place in buildingPlaces)
            if (fogOfWar?.IsVisible(point.position + place) != false) return true;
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
    public bool IsNoticed(SkillItem skill, Vector2 place)
        => battle.players.IsShownHere(skill.skillData.sfxPlayersFilter, skill.owner) && IsVisible(place);

    /// <summary>Whether a player is on the side of the local players, or is being watched by a defeated local player.</summary>
    public bool IsOurs(Player owner)
        => !owner.info.isNeutral && (owner == frame.owner || battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false));

    /// <summary>Whether tall grass or a skill hides a unit from the local players. It never hides the units of their own side.</summary>
    public bool IsHidden(Unit unit)
        => unit.visibility.invisible && !battle.players.InAllianceWithAnyLocalPlayer(unit.owner, includeSpectators: true);

    /// <summary>
    /// Whether the player knows the number of units in a building. During a match, the number in enemy buildings is usually secret.
    /// </summary>
    public bool IsCountKnown(PointInfo point) => areCountsOpen || (IsVisible(point) && !IsCountSecret(point));

    /// <summary>Whether the number of units in a visible building is secret.</summary>
    public bool IsCountSecret(PointInfo point)
    {
        var rules = battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator) ? null : battle.players.firstLocalPlayer?.customRules.sight;
        if (rules?.IsHidden(point) == true) return true;
        if (rules?.IsShown(point) == true) return false;
        return !IsCountOpen(point) || IsCovered(point);
    }

    /// <summary>
    /// Whether something like smoke hides the garrison and its losses from the local players. The side that has caused the smoke still sees them.
    /// </summary>
    public bool IsCovered(PointInfo point)
    {
        foreach (var effect in point.modificators)
            if (effect.isHidingCount && !battle.players.InAllianceWithAnyLocalPlayer(effect.owner, includeSpectators: false)) return true;
        return false;
    }

    /// <summary>
    /// Whether a sound can be heard. In the fog, these are only the sounds of the player's own side, and outside of the visible part of the map none.
    /// Sounds without a position can be heard everywhere.
    /// </summary>
    public bool IsHeard(Player? owner, Vector2? place)
    {
        if (battle.HasMode(Battle.Mode.NoHUD)) return false;
        if (place is not { } there || IsVisible(there)) return true;
        return frame.Contains(there) && battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false);
    }

    /// <summary>
    /// Whether the players here may know the number of units in a building that no smoke covers. Caves show it to everybody, so that players notice
    /// what happens at the connected caves.
    /// </summary>
    private bool IsCountOpen(PointInfo point)
        => battle.ContainsFlag(BattleFlags.ShowAllClouds) || point.owner.info.isNeutral || point.type == PointInfo.Type.Cave
            || IsOurs(point.owner) || IsShownBySkill(point);

    /// <summary>
    /// Whether a skill reveals the number of units in a building. Called for each building in each frame, so it doesn't allocate memory.
    /// </summary>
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
