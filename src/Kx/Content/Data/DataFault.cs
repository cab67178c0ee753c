namespace KX.Content.Data;

/// <summary>Something wrong in a data file.</summary>
public readonly record struct DataFault(string file, int line, string message)
{
    public DataFault(DataNode at, string message) : this(at.file, at.line, message) { }

    public override string ToString() => $"{file}({line}): {message}";
}
