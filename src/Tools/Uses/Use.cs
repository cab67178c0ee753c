namespace Tools.Uses;

/// <summary>What content consists of. Things of different kinds can have the same name.</summary>
internal enum Kind { Picture, Sound, Text, Record }

/// <summary>A place where a name stands.</summary>
/// <param name="file">From the folder of the project on.</param>
/// <param name="isCertain">Whether it means that kind there, and not something else that has the same name.</param>
internal readonly record struct Use(string file, int line, bool isCertain)
{
    /// <summary>Changes nothing but the name, and where that can mean something else, nothing at all: people have to look there.</summary>
    /// <returns>Whether another thing stands there now.</returns>
    public bool Replace(string root, string name, string other)
    {
        if (!isCertain) return false;
        var path = Path.Combine(root, file);
        var lines = File.ReadAllText(path).Split('\n');
        lines[line - 1] = lines[line - 1].Replace($"\"{name}\"", $"\"{other}\"");
        File.WriteAllText(path, string.Join('\n', lines));
        return true;
    }

    public override string ToString() => $"{file}({line}){(isCertain ? "" : " perhaps")}";
}
