using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Notices when a player sends armies from several buildings to the same target, but with one order for each building.</summary>
internal sealed class SeparateOrders(Player player)
{
    /// <summary>Seconds after an order in which another one to the same target belongs to the same attack.</summary>
    private const float Memory = 6;

    private PointInfo? lastFrom, lastTarget;
    private float lastTime, noticedTime = float.NegativeInfinity;

    /// <summary>Whether the player has sent from several buildings with one order in this match.</summary>
    private bool knowsBetter;

    public bool areRecent => !knowsBetter && now - noticedTime < Memory;

    private float now => player.battle.time.GetBattleTime();

    public void Note(IReadOnlyList<PointInfo> from, PointInfo target)
    {
        knowsBetter |= from.Count > 1;
        if (target == lastTarget && from[0] != lastFrom && now - lastTime < Memory) noticedTime = now;
        (lastFrom, lastTarget, lastTime) = (from[0], target, now);
    }
}
