using KX;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>Maps that are larger than a screen. Many rules only apply to buildings and units on the current screen.</summary>
public sealed class MultiscreenModule : ModuleBase
{
    private static readonly Vector2 battleRoyalMapSize = new(8000, 5000);

    /// <summary>The distance from the centre of the screen to its edges.</summary>
    public static readonly Vector2 halfScreenSize = MapHeader.screenSize / 2;

    public MultiscreenModule(Battle battle) : base(battle)
        => battle.currentState.multiscreen.value.offset = Vector2.zero - battle.map.environment.mapScrollerConfig.startPosition;

    /// <summary>The offset of the map. The centre of the screen is at the negative offset.</summary>
    public Vector2 offset => battle.currentState.multiscreen.value.offset;

    public Vector2 GetMapSize() => battle.battleRoyal != null ? battleRoyalMapSize : battle.mapHeader.size;

    /// <summary>
    /// Moves the screen for all players. Afterwards the limits of their armies are recalculated, since only buildings on the screen count.
    /// </summary>
    public void SetOffset(Vector2 newOffset)
    {
        battle.currentState.multiscreen.value.offset = newOffset;
        foreach (var player in battle.players.allPlayers) player.army.RecalculateUnitsMaxCount();
    }

    /// <param name="player">The player whose screen is checked. Only matters in a battle royale, where each player has their own screen.</param>
    public bool IsPointInsideScreen(Player? player, Vector2 position)
    {
        if (battle.battleRoyal is { } battleRoyal) return player == null || battleRoyal.IsPointInsideScreen(player, position);
        return IsOnScreen(position, -offset);
    }

    public bool IsPointInsideScreen(Player? player, PointInfo point) => IsPointInsideScreen(player, point.position);

    /// <summary>Whether both ends of the group's route are on the screen.</summary>
    public bool IsPointInsideScreen(Player? player, UnitGroup group)
        => IsPointInsideScreen(player, group.fromPoint) && IsPointInsideScreen(player, group.toPoint);

    /// <param name="middle">The centre of the screen.</param>
    public bool IsOnScreen(Vector2 position, Vector2 middle)
    {
        var place = position - middle;
        var margin = battle.mapHeader.gameplayRectOffset;
        return place.x >= -halfScreenSize.x - margin.left && place.x <= halfScreenSize.x + margin.right
            && place.y >= -halfScreenSize.y - margin.bottom && place.y <= halfScreenSize.y + margin.top;
    }

    /// <summary>
    /// Whether a building is on the player's screen now and later. In a battle royale, "later" means after this many seconds. On other maps, it means
    /// after the map has scrolled to its next screen.
    /// </summary>
    public bool Keeps(Player player, PointInfo point, float seconds)
    {
        if (battle.battleRoyal is { } battleRoyal) return battleRoyal.Keeps(player, point.position, seconds);
        if (!IsPointInsideScreen(player, point)) return false;
        return battle.environment.scroller.nextScreen is not { } next || IsOnScreen(point.position, next);
    }

    public struct Values
    {
        public Vector2 offset;
    }
}
