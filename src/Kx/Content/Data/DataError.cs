using System.Text.Json;

namespace KX.Content.Data;

/// <summary>Something wrong in a data file.</summary>
public readonly record struct DataError(string file, int line, string message)
{
    public DataError(DataNode at, string message) : this(at.file, at.line, message) { }

    /// <summary>Why a file isn't valid JSON.</summary>
    public DataError(string file, JsonException error)
        : this(file, (int)(error.LineNumber ?? 0) + 1, error.Message.Split(" LineNumber:")[0].TrimEnd(' ', '|')) { }

    public override string ToString() => $"{file}({line}): {message}";
}
