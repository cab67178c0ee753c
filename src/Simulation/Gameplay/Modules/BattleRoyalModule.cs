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
    private readonly BattleRoyal.Element[] starts = battle.map.environment.battleRoyal.startPositions ?? [];
    private readonly BattleRoyal.Element[] chain = battle.map.environment.battleRoyal.points ?? [];

    public override ModuleGroup group => ModuleGroup.Gameplay;

    internal static bool IsNeeded(Battle battle) => !battle.HasMode(Battle.Mode.Editor)
        && battle.map.environment.battleRoyal.startPositions is { Length: > 0 };

    /// <summary>Soon armies and their limits will be counted, and only what lies within the frames counts.</summary>
    public override void OnLoadBegin()
    {
        foreach (var player in battle.players.players)
        {
            var home = battle.gameplay.points.FirstOrDefault(point => point.owner == player)?.position ?? Vector2.zero;
            var start = Array.FindIndex(starts, element => Contains(element.rect, home));
            if (start < 0) Log.Error($"No rect found for position: {home}");
            player.values.battleRoyal = new()
            {
                enabled = true,
                startElement = start,
                currentRect = start < 0 ? default : starts[start].rect,
            };
        }
    }

    public override void AdvanceTick(float deltaTime)
    {
        foreach (var player in battle.players.players)
        {
            ref var values = ref player.values.battleRoyal;
            if (values.startElement >= 0) values.currentRect = GetRect(starts[values.startElement], battle.tick);
        }
        foreach (var point in battle.gameplay.points)
            if (point.owner != battle.players.neutral && !IsPointInsideScreen(point.owner, point.position)) Abandon(point);
    }

    public static bool IsPointInsideScreen(Player owner, Vector2 position) => Contains(owner.values.battleRoyal.currentRect, position);

    /// <summary>Where a frame stands that began as this one, after some ticks.</summary>
    internal Rect GetRect(BattleRoyal.Element element, long ticks)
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
        var house = point.owner.FindBuilding(PointInfo.Type.House, 1);
        point.baseModule.StopUpgrade(true);
        point.SetOwner(battle.players.neutral);
        point.baseModule.SetBuildingInfo(house);
    }

    private static bool Contains(Rect rect, Vector2 position)
        => new Rect(rect.x - rect.width / 2, rect.y - rect.height / 2, rect.width, rect.height).Contains(position);

    private static Rect Lerp(Rect from, Rect to, float part) => new(
        Arithmetic.Lerp(from.x, to.x, part), Arithmetic.Lerp(from.y, to.y, part),
        Arithmetic.Lerp(from.width, to.width, part), Arithmetic.Lerp(from.height, to.height, part));
}
