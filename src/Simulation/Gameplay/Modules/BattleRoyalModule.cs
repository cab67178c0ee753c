using KX;
using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Database.Map.MapEnvironmentModule;

namespace VL2.Gameplay.Modules;

/// <summary>
/// In a battle royale, each player sees and plays only within a frame that moves across a large map. Buildings outside their owner's frame become
/// neutral.
/// </summary>
public sealed class BattleRoyalModule(Battle battle) : ModuleBase(battle)
{
    private readonly BattleRoyal map = battle.map.environment.battleRoyal;

    // The first and the current frame of each player, by player index. The current frames follow from the tick, so they aren't part of the state.
    private readonly BattleRoyal.Element?[] starts = new BattleRoyal.Element?[PlayersModule.MaxPlayersCount];
    private readonly Rect[] frames = new Rect[PlayersModule.MaxPlayersCount];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    internal static bool IsNeeded(Battle battle) => !battle.HasMode(Battle.Mode.Editor)
        && battle.map.environment.battleRoyal.isUsed;

    /// <summary>Places the frames before the limits of the armies are calculated, since only buildings within the frames count.</summary>
    public override void OnLoadBegin()
    {
        foreach (var player in battle.players.players)
        {
            var home = battle.gameplay.points.FirstOrDefault(point => point.owner == player)?.position ?? Vector2.zero;
            starts[player.index] = Array.Find(map.startPositions!, element => BattleRoyal.Contains(element.rect, home));
            if (starts[player.index] == null) Log.Error($"No rect found for position: {home}");
        }
        MoveFrames(0);
    }

    public override void OnStateRestored() => MoveFrames(battle.tick - 1);

    public override void AdvanceTick(float deltaTime)
    {
        MoveFrames(battle.tick);
        foreach (var point in battle.gameplay.points)
            if (point.owner != battle.players.neutral && !IsPointInsideScreen(point.owner, point.position)) Abandon(point);
    }

    /// <summary>The frame in which the player can see and act. The position of the rectangle is its centre.</summary>
    public Rect GetFrame(Player player) => frames[player.index];

    /// <summary>The player's frame after this many more ticks.</summary>
    public Rect GetFrame(Player player, long later) => starts[player.index] is { } start ? map.GetFrame(start, battle.tick + later) : default;

    /// <summary>The positions defined by the map that the player's frame has yet to reach.</summary>
    public IEnumerable<Rect> FindNextFrames(Player player) => starts[player.index] is { } start ? map.FindNextFrames(start, battle.tick) : [];

    public bool IsPointInsideScreen(Player owner, Vector2 position) => BattleRoyal.Contains(GetFrame(owner), position);

    /// <summary>Whether the player can act at this position now and after this many seconds.</summary>
    public bool Keeps(Player player, Vector2 position, float seconds)
        => IsPointInsideScreen(player, position) && BattleRoyal.Contains(GetFrame(player, (long)(seconds / Network.Module.ONE_TICK_TIME)), position);

    /// <summary>The seconds until the player can no longer act at this position; null if that takes longer than the maximum.</summary>
    public int? FindTimeLeft(Player player, Vector2 position, int most)
    {
        for (var seconds = 1; seconds <= most; seconds++)
            if (!Keeps(player, position, seconds)) return seconds;
        return null;
    }

    private void MoveFrames(long tick)
    {
        for (var i = 0; i < starts.Length; i++)
            if (starts[i] is { } start) frames[i] = map.GetFrame(start, tick);
    }

    /// <summary>Makes a building neutral and turns it into a simple house.</summary>
    private void Abandon(PointInfo point)
    {
        var house = point.owner.buildings.Find(PointInfo.Type.House, 1);
        point.upgrade.StopUpgrade(true);
        point.SetOwner(battle.players.neutral);
        point.baseModule.SetBuildingInfo(house);
    }
}
