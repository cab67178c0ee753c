namespace Stage.Windows.Flows;

/// <summary>A way from one window to another, with the ids that the two have in the graph of all windows.</summary>
public readonly record struct FlowEdge(int index, uint from, uint to);

/// <summary>
/// All ways between windows that have a method of their own. Other windows are simply shown. Windows go by the names of
/// their classes.
/// </summary>
public static class FlowTable
{
    private static readonly Dictionary<(string source, string target), FlowEdge> edges = [];

    /// <summary>Adds the way from a window, or from all that derive from it.</summary>
    public static void Add(string source, string target, uint from, uint to)
        => edges[(source, target)] = new FlowEdge(edges.Count, from, to);

    internal static FlowEdge Find(LayoutWindow source, Type target)
    {
        for (var type = source.GetType(); type != null; type = type.BaseType)
            if (edges.TryGetValue((type.Name, target.Name), out var edge)) return edge;
        throw new InvalidOperationException($"No way leads from {source.GetType().Name} to {target.Name}");
    }
}
