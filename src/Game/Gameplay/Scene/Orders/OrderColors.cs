using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

internal static class OrderColors
{
    /// <summary>The arrow's colours from its start to its head: those of the player, and where it leads to friend or foe theirs.</summary>
    public static Gradient Find(Player owner, PointInfo? target)
    {
        var colors = owner.info.GetPalette()!.arrow;
        return target == null || target.owner == owner ? colors.arrowColor
            : owner.battle.players.InAlliance(owner, target.owner) ? colors.arrowColorAlly
            : colors.arrowColorEnemy;
    }
}
