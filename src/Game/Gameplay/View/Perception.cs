using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay;

/// <summary>
/// What the player at this machine can see, count and hear of a match. All else is a secret: whatever shows or plays something asks here first.
/// </summary>
public sealed class Perception(Battle battle)
{
    /// <summary>The places of a building, from its middle, of which one has to be seen. The land is seen at an angle.</summary>
    private static readonly Vector2[] buildingPlaces = [new(0, 0), new(-100, 0), new(100, 0), new(0, -50), new(0, 50)];

    private readonly Modules.FogOfWar.Module? fogOfWar = battle.GetModule<Modules.FogOfWar.Module>();

    /// <summary>The part of the land that is shown, where nobody sees all of it.</summary>
    public ShownFrame frame { get; } = new(battle);

    public bool areCountsOpen => battle.status is Battle.Status.Stopped or Battle.Status.WaitingForGameStart;

    /// <summary>Whether no fog hides what happens at a place.</summary>
    public bool IsVisible(Vector2 place) => frame.Contains(place) && fogOfWar?.IsVisible(place) != false;

    /// <summary>Whether any part of a building stands out of the fog.</summary>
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

    /// <summary>Whether anything may show that a skill is cast there: some are tricks, which enemies mustn't notice.</summary>
    public bool IsNoticed(SkillItem skill, Vector2 place)
        => battle.players.IsShownHere(skill.skillData.sfxPlayersFilter, skill.owner) && IsVisible(place);

    /// <summary>Whether a player is on the side of those who play here, or is watched by somebody who is beaten.</summary>
    public bool IsOurs(Player owner)
        => !owner.info.isNeutral && (owner == frame.owner || battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false));

    /// <summary>Whether tall grass or a skill hides a unit. Those on the same side see each other.</summary>
    public bool IsHidden(Unit unit)
        => unit.visibility.invisible && !battle.players.InAllianceWithAnyLocalPlayer(unit.owner, includeSpectators: true);

    /// <summary>
    /// Whether the player knows how many a building holds. The number of enemies is a secret, but not in easy matches, nor before a match and after
    /// it. Special rules can change that.
    /// </summary>
    public bool IsCountKnown(PointInfo point) => areCountsOpen || (IsVisible(point) && !IsCountSecret(point));

    /// <summary>Whether the number of units in a building is a secret though the building is seen.</summary>
    public bool IsCountSecret(PointInfo point)
    {
        var rules = battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator) ? null : battle.players.firstLocalPlayer?.customRules.sight;
        if (rules?.IsHidden(point) == true) return true;
        if (rules?.IsShown(point) == true) return false;
        return !IsCountOpen(point) || IsCovered(point);
    }

    /// <summary>
    /// Something such as smoke lies over a building. Only the side that has brought it there sees how many are inside, and how many have fallen.
    /// </summary>
    public bool IsCovered(PointInfo point)
    {
        foreach (var effect in point.modificators)
            if (effect.isHidingCount && !battle.players.InAllianceWithAnyLocalPlayer(effect.owner, includeSpectators: false)) return true;
        return false;
    }

    /// <summary>The dark is silent, but for what is on the player's own side or happens at no place. Beyond the frame all is silent.</summary>
    public bool IsHeard(Player? owner, Vector2? place)
    {
        if (battle.HasMode(Battle.Mode.NoHUD)) return false;
        if (place is not { } there || IsVisible(there)) return true;
        return frame.Contains(there) && battle.players.InAllianceWithAnyLocalPlayer(owner, includeSpectators: false);
    }

    /// <summary>Whether the people here may know the number while nothing covers it. One end of a burrow tells what goes on at the other.</summary>
    private bool IsCountOpen(PointInfo point)
        => battle.ContainsFlag(BattleFlags.ShowAllClouds) || point.owner.info.isNeutral || point.type == PointInfo.Type.Cave
            || IsOurs(point.owner) || IsShownBySkill(point);

    /// <summary>Whether a skill shows the number. This is asked for each building in each frame, so it leaves no garbage.</summary>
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
