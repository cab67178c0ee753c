using KX;
using VL2.Gameplay;

namespace Playthrough;

/// <summary>Finds targets for skills that take effect after a moment.</summary>
internal static class SkillTargets
{
    /// <returns>Where the first unit on its way to attack the player will be in a second.</returns>
    public static Vector2 FindPlace(Player player)
    {
        foreach (var group in player.battle.units.groups)
            if (group.owner != player && group.units.GetEnumerator() is var units && units.MoveNext()
                && units.Current.pace.GetPositionInTime(1, out var place, out _)) return place;
        return default;
    }
}
