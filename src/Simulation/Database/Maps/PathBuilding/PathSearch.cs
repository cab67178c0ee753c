using KX;

namespace VL2.Database.Map.PathBuilding;

/// <summary>Finds the cheapest path across an area where each place has a cost.</summary>
/// <param name="priceOf">The cost per unit of distance at a place; infinite if it can't be crossed.</param>
internal sealed class PathSearch(Rect area, Func<Vector2, float> priceOf)
{
    private const float CellSize = 25;

    private static readonly Vector2Int[] steps =
        [new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)];

    private readonly int columns = (int)(area.width / CellSize) + 1;
    private readonly int rows = (int)(area.height / CellSize) + 1;

    /// <summary>Returns the corners of the cheapest path, with both ends; empty if there is none.</summary>
    public List<Vector2> FindPath(Vector2 from, Vector2 to)
    {
        var prices = new float[columns * rows];
        for (var cell = 0; cell < prices.Length; cell++) prices[cell] = priceOf(PlaceOf(cell));

        int start = CellAt(from), end = CellAt(to);
        var (costs, cameFrom) = Search(prices, start, end);
        if (float.IsInfinity(costs[end])) return [];
        List<(Vector2 place, float cost)> path = [(to, costs[end])];
        for (var cell = cameFrom[end]; cell >= 0; cell = cameFrom[cell]) path.Add((PlaceOf(cell), costs[cell]));
        path[^1] = (from, 0);
        path.Reverse();
        return Straighten(path, prices);
    }

    /// <summary>
    /// Returns the cost of the path to each cell, and the previous cell on that path. The cost is infinite for cells that the search doesn't reach.
    /// </summary>
    private (float[] costs, int[] cameFrom) Search(float[] prices, int start, int end)
    {
        var costs = new float[prices.Length];
        var cameFrom = new int[prices.Length];
        Array.Fill(costs, float.PositiveInfinity);
        Array.Fill(cameFrom, -1);
        costs[start] = 0;
        var open = new PriorityQueue<int, float>([(start, 0)]);
        while (open.TryDequeue(out var cell, out _) && cell != end)
            foreach (var step in steps)
            {
                int column = cell % columns + step.x, row = cell / columns + step.y;
                if (column < 0 || row < 0 || column >= columns || row >= rows) continue;
                var next = row * columns + column;
                var way = Vector2.Distance(PlaceOf(cell), PlaceOf(next));
                var cost = costs[cell] + way * (prices[cell] + prices[next]) / 2;
                if (!(cost < costs[next])) continue;
                (costs[next], cameFrom[next]) = (cost, cell);
                open.Enqueue(next, cost + Vector2.Distance(PlaceOf(next), PlaceOf(end)));
            }
        return (costs, cameFrom);
    }

    /// <summary>Leaves out the corners that a straight line can skip without a higher cost. They exist only because of the grid.</summary>
    private List<Vector2> Straighten(List<(Vector2 place, float cost)> path, float[] prices)
    {
        List<Vector2> corners = [path[0].place];
        for (var corner = 0; corner < path.Count - 1;)
        {
            var next = path.Count - 1;
            while (next > corner + 1
                && CostOf(path[corner].place, path[next].place, prices) > path[next].cost - path[corner].cost) next--;
            corners.Add(path[next].place);
            corner = next;
        }
        return corners;
    }

    private float CostOf(Vector2 from, Vector2 to, float[] prices)
    {
        var way = Vector2.Distance(from, to);
        var count = (int)(way / (CellSize / 2)) + 1;
        var cost = 0f;
        for (var i = 0; i < count; i++) cost += prices[CellAt(Vector2.Lerp(from, to, (i + 0.5f) / count))] * way / count;
        return cost;
    }

    private Vector2 PlaceOf(int cell) => area.position + new Vector2(cell % columns, cell / columns) * CellSize;

    private int CellAt(Vector2 place)
    {
        var cell = (place - area.position) / CellSize + new Vector2(0.5f, 0.5f);
        return int.Clamp((int)cell.y, 0, rows - 1) * columns + int.Clamp((int)cell.x, 0, columns - 1);
    }
}
