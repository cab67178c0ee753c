namespace KX.Content.Data;

/// <summary>A value in a data file: either parsed, with its file and line, or about to be written.</summary>
public sealed class DataNode(DataNode.Kind kind, string text, string file, int line)
{
    private const int LongestShown = 8;

    /// <summary>The maximum depth of a path to a value. No record is deeper, and each step is a recursive call.</summary>
    private const int MaxDepth = 50;

    // Shared by all nodes that can't have items or members, to save memory.
    private static readonly List<DataNode> noItems = [];
    private static readonly List<(string, DataNode)> noMembers = [];

    public static readonly DataNode nothing = new(Kind.Null, "null");

    /// <summary>A value that doesn't come from a file.</summary>
    public DataNode(Kind kind, string text) : this(kind, text, "", 0) { }

    public DataNode(IEnumerable<DataNode> items) : this(Kind.List, "") => this.items.AddRange(items);

    public DataNode(IEnumerable<(string, DataNode)> members) : this(Kind.Object, "") => this.members.AddRange(members);

    public enum Kind
    {
        Null,
        Switch,
        Number,
        Text,
        List,
        Object,
    }

    public Kind kind { get; } = kind;

    /// <summary>The value as text; empty for a list or an object.</summary>
    public string text { get; } = text;
    public string file { get; } = file;
    public int line { get; } = line;

    /// <summary>The entries of a list.</summary>
    public List<DataNode> items { get; } = kind == Kind.List ? [] : noItems;

    /// <summary>The members of an object in their order.</summary>
    public List<(string name, DataNode value)> members { get; } = kind == Kind.Object ? [] : noMembers;

    public DataNode? this[string name]
    {
        get
        {
            foreach (var member in members)
                if (member.name == name) return member.value;
            return null;
        }
    }

    /// <param name="way">The member names and list indexes that lead to the value, such as "rewards", "0", "gold".</param>
    /// <returns>Null if there is no such value.</returns>
    public DataNode? Find(params ReadOnlySpan<string> way)
    {
        var node = this;
        foreach (var step in way)
        {
            if (node == null) break;
            node = node.kind != Kind.List ? node[step] : int.TryParse(step, out var place) ? node.items.ElementAtOrDefault(place) : null;
        }
        return node;
    }

    /// <summary>Returns a copy with one value replaced, or added to an object. This node doesn't change, because other nodes may share it.</summary>
    /// <returns>Null if the path doesn't exist. Only its last part may be a new member of an object.</returns>
    public DataNode? With(ReadOnlySpan<string> way, DataNode value)
    {
        if (way.IsEmpty) return value;
        var (name, isLast) = (way[0], way.Length == 1);
        var place = kind == Kind.Object ? members.FindIndex(member => member.name == name) : int.TryParse(name, out var number) ? number : -1;
        var isNew = isLast && kind == Kind.Object && place < 0;
        if ((isNew ? value : Find(name)?.With(way[1..], value)) is not { } changed) return null;
        var copy = new DataNode(kind, text, file, line);
        copy.items.AddRange(items);
        copy.members.AddRange(members);
        if (isNew) copy.members.Add((name, changed));
        else if (kind == Kind.Object) copy.members[place] = (name, changed);
        else copy.items[place] = changed;
        return copy;
    }

    /// <summary>
    /// Returns a copy with several values replaced or added, such as <c>"daily.rewards.0.gold": 40</c>. Paths that don't exist are reported.
    /// </summary>
    public DataNode With(IEnumerable<(string at, DataNode value)> lines, Action<DataError> report)
    {
        var node = this;
        foreach (var (at, value) in lines)
            if (at.Split('.') is { Length: <= MaxDepth } way && node.With(way, value) is { } changed) node = changed;
            else report(new(value, $"There is no place \"{at}\""));
        return node;
    }

    /// <summary>Counts this node and all nodes within it.</summary>
    public int CountValues() => 1 + items.Sum(item => item.CountValues()) + members.Sum(member => member.value.CountValues());

    /// <summary>Whether both nodes have the same content, regardless of file and line.</summary>
    public bool DeepEquals(DataNode other) => kind == other.kind && text == other.text
        && items.Count == other.items.Count && items.Zip(other.items).All(pair => pair.First.DeepEquals(pair.Second))
        && members.Count == other.members.Count
        && members.Zip(other.members).All(pair => pair.First.name == pair.Second.name && pair.First.value.DeepEquals(pair.Second.value));

    public override string ToString() => kind switch
    {
        Kind.List => items.Count > LongestShown ? "a long list" : $"[{string.Join(", ", items)}]",
        Kind.Object => "an object",
        Kind.Text => $"\"{text}\"",
        _ => text,
    };
}
