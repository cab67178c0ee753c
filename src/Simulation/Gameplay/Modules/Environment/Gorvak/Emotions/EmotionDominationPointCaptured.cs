/*
 * Judges the end of an attack on a point: true if a side enabled here attacked with that group,
 * now owns the beacon and holds a listed number of them.
 */
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Somebody has just come to hold one of these numbers of beacons.</summary>
public sealed class EmotionDominationPointCaptured : EmotionCondition
{
    public int[] capturedCount = [1];
    public bool capturedByPlayer;
    public bool capturedByBot;

    internal override bool? Judge(GorvakBoss gorvak, in GorvakEvent happened)
        => happened is { point: { } point, group: { } group }
            ? (capturedByPlayer && HasCaptured(gorvak, point, group, gorvak.player))
            || (capturedByBot && HasCaptured(gorvak, point, group, gorvak.bot)) : null;

    /// <summary>
    /// The number must match exactly: with capturedCount [2], a side that holds 3 beacons gives
    /// false.
    /// </summary>
    private bool HasCaptured(GorvakBoss gorvak, PointInfo point, UnitGroup group, Player player)
        => point.type == PointInfo.Type.Domination && point.owner == player && group.owner == player
        && capturedCount.Contains(gorvak.CountBeacons(player));
}
