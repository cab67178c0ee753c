using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>
/// The deep snow on winter maps, stored in cells. The value of a cell is 0 for untouched snow, and 1 if the snow is completely trodden down or
/// melted. Snowfall lowers the values again.
/// </summary>
public sealed class WinterModule(Battle battle) : ModuleBase(battle)
{
    private readonly BattleParametersInfo.Winter parameters = battle.parameters.winter;

    public override ModuleGroup group => ModuleGroup.Gameplay;

    public bool hasSnow => battle.currentState.snow.count > 0;

    /// <summary>The size of the map in cells.</summary>
    public Vector2Int mapSize { get; private set; }

    public override void OnLoadEnd()
    {
        if (battle.setup.startParameters.mapSeason != MapSeason.Winter) return;
        var size = battle.multiscreen.GetMapSize() / parameters.gridSize;
        mapSize = new((int)size.x, (int)size.y);
        battle.currentState.snow.Allocate(mapSize.x * mapSize.y);
    }

    /// <summary>The index of the cell at a place; -1 outside the map.</summary>
    public int FindCell(Vector2 position)
    {
        var (x, y) = (ToColumn(position.x), ToRow(position.y));
        return x >= 0 && y >= 0 && x < mapSize.x && y < mapSize.y ? x + y * mapSize.x : -1;
    }

    /// <summary>Flattens the snow under a unit. Except on roads, the remaining snow slows the unit down.</summary>
    public void OnMove(Unit unit, float deltaTime, ref float speed, ZoneType zone)
    {
        var cell = FindCell(unit.values.position);
        if (cell < 0) return;
        ref var trodden = ref battle.currentState.snow[cell];
        trodden = float.Min(1, trodden + parameters.unitMoveForce * deltaTime);
        if ((zone & ZoneType.Road) == 0) speed *= FindSpeed(trodden);
    }

    /// <summary>Melts the snow in an ellipse, most of all in its centre. The ellipse is half as high as it is wide.</summary>
    public void Burn(Vector2 position, float radius)
    {
        var range = (int)(parameters.skillsBurnRangeFactor * radius / parameters.gridSize);
        var (x, y) = (ToColumn(position.x + parameters.skillsOffset.x), ToRow(position.y + parameters.skillsOffset.y));
        for (var column = int.Max(0, x - range); column < int.Min(mapSize.x, x + range); column++)
            for (var row = int.Max(0, y - range); row < int.Min(mapSize.y, y + range); row++)
            {
                var distance = (x - column) * (x - column) + 4 * (y - row) * (y - row);
                if (distance > range * range) continue;
                ref var melted = ref battle.currentState.snow[column + row * mapSize.x];
                melted = float.Max(melted, float.Min(1, (1 - (float)distance / (range * range)) * parameters.skillsBurnForce));
            }
    }

    /// <summary>Adds fresh snow to all cells.</summary>
    public void RestoreSnow(float deltaTime)
    {
        var (snow, fallen) = (battle.currentState.snow, battle.parameters.weather.snowRestoringSpeed * deltaTime);
        for (var i = 0; i < snow.count; i++) snow[i] = float.Max(0, snow[i] - fallen);
    }

    /// <summary>The middle of a cell.</summary>
    public Vector2 GetPlace(int cell)
        => new Vector2(cell % mapSize.x + 0.5f - mapSize.x * 0.5f, cell / mapSize.x + 0.5f - mapSize.y * 0.5f) * parameters.gridSize;

    private int ToColumn(float x) => (int)MathF.Floor(x / parameters.gridSize + mapSize.x * 0.5f);

    private int ToRow(float y) => (int)MathF.Floor(y / parameters.gridSize + mapSize.y * 0.5f);

    /// <summary>The speed factor of a unit in snow that is trodden down to this degree.</summary>
    private float FindSpeed(float trodden)
    {
        var speed = 1f;
        foreach (var step in parameters.speed ?? [])
            if (trodden <= step.health) speed = step.speed;
        return speed;
    }
}
