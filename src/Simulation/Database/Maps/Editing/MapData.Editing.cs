using VL2.Database.Map;

namespace VL2.Database;

/// <summary>Changes the list of buildings. All that names one of them by its number goes on naming the same.</summary>
public sealed partial class MapData
{
    /// <summary>Adds a building behind all others on the map. Places outside stay last.</summary>
    /// <returns>The number of the new building.</returns>
    public int AddPoint(MapPointsModule.PointInfo point)
    {
        var place = int.Min(points.list.Count, environment.outmapUnits.countOnMap);
        PointNumbers.Change(this, number => number >= place ? number + 1 : number);
        points.list.Insert(place, point);
        return place;
    }

    public void RemovePointAt(int index)
    {
        routes.Remove(index);
        PointNumbers.Change(this, number => number == index ? PointNumbers.None : number > index ? number - 1 : number);
        points.list.RemoveAt(index);
    }
}
