using KX;
using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Database.Map.MapEnvironmentModule;

namespace VL2.Gameplay.Modules;

/// <summary>
/// A match on a large map that shrinks: each player sees and plays within a frame of their own, which moves along a chain of
/// frames that the map lays out. Buildings that the frame leaves behind fall to the neutral side.
/// </summary>
public sealed class BattleRoyalModule(Battle battle) : ModuleBase(battle)
{
    private readonly BattleRoyal.Element[] chain = battle.map.environment.battleRoyal.points ?? [];

    // Both by the player's index. Where the frames stand follows from the tick, so they are no part of the state.
    private readonly BattleRoyal.Element?[] starts = new BattleRoyal.Element?[PlayersModule.MaxPlayersCount];
    private readonly Rect[] frames = new Rect[PlayersModule.MaxPlayersCount];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    internal static bool IsNeeded(Battle battle) => !battle.HasMode(Battle.Mode.Editor)
        && battle.map.environment.battleRoyal.startPositions is { Length: > 0 };

    /// <summary>Soon armies and their limits will be counted, and only what lies within the frames counts.</summary>
    public override void OnLoadBegin()
    {
        foreach (var player in battle.players.players)
        {
            var home = battle.gameplay.points.FirstOrDefault(point => point.owner == player)?.position ?? Vector2.zero;
            starts[player.index] = Array.Find(battle.map.environment.battleRoyal.startPositions!, element => Contains(element.rect, home));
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

    /// <summary>Where the player can see and act. Its place is its middle. Nowhere for who has no place on the map.</summary>
    public Rect GetFrame(Player player) => frames[player.index];

    /// <summary>Where that will be after so many ticks.</summary>
    public Rect GetFrame(Player player, long later) => starts[player.index] is { } start ? GetRect(start, battle.tick + later) : default;

    public bool IsPointInsideScreen(Player owner, Vector2 position) => Contains(GetFrame(owner), position);

    private void MoveFrames(long tick)
    {
        for (var i = 0; i < starts.Length; i++)
            if (starts[i] is { } start) frames[i] = GetRect(start, tick);
    }

    /// <summary>Where a frame stands that began as this one, after some ticks.</summary>
    private Rect GetRect(BattleRoyal.Element element, long ticks)
    {
        while (true)
        {
            ticks -= element.durationInTicks;
            if (ticks < 1 || element.nextIndex < 0) return element.rect;
            var next = chain[element.nextIndex];
            if (ticks < element.durationToNext) return Lerp(element.rect, next.rect, (float)ticks / element.durationToNext);
            ticks -= element.durationToNext;
            element = next;
        }
    }

    /// <summary>It becomes a simple house again.</summary>
    private void Abandon(PointInfo point)
    {
        var house = point.owner.buildings.Find(PointInfo.Type.House, 1);
        point.upgrade.StopUpgrade(true);
        point.SetOwner(battle.players.neutral);
        point.baseModule.SetBuildingInfo(house);
    }

    private static bool Contains(Rect rect, Vector2 position)
        => new Rect(rect.x - rect.width / 2, rect.y - rect.height / 2, rect.width, rect.height).Contains(position);

    private static Rect Lerp(Rect from, Rect to, float part) => new(
        Arithmetic.Lerp(from.x, to.x, part), Arithmetic.Lerp(from.y, to.y, part),
        Arithmetic.Lerp(from.width, to.width, part), Arithmetic.Lerp(from.height, to.height, part));
}
