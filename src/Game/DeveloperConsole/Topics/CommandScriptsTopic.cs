namespace VL2.DeveloperConsole.Topics;

/// <summary>Named scripts: commands that are recorded while they are entered, and can be run again.</summary>
[Topic("bind", "b")]
internal sealed class CommandScriptsTopic
{
    private const string Line = "----------------------------------------------";

    private readonly CommandConsole console;
    private readonly HashSet<string> playing = [];
    private CommandScripts data = new();
    private CommandScripts.Item? open;

    public CommandScriptsTopic(CommandConsole console)
    {
        this.console = console;
        console.Entered += Record;
        console.Started += () => Import("binds", ImportFlag.Override, isSilent: true);
        console.Started += () => Import("local.binds", ImportFlag.Merge, isSilent: true); // runs even if the first file can't be read
    }

    public enum ImportFlag { Override, Merge }

    public enum AutoStartType { Add, Remove }

    [Command("Begin binding command")]
    public string? Begin(string name)
    {
        if (data.Find(name) != null) return $"Bind with name `{name}` already exists!";
        open = new() { name = name.ToLowerInvariant() };
        return null;
    }

    [Command("Close current binding")]
    public string End()
    {
        if (open is not { } item) return "Bind needs to be opened!";
        open = null;
        data.items.Add(item);
        return string.Join('\n', [.. item.commands.Select(command => $"Put command into binding: {command}"),
            $"Commands added into {item.name}: {item.commands.Count}"]);
    }

    /// <summary>Runs a script of commands. A script can't start itself, which would recurse forever.</summary>
    [Command("Play binding by name")]
    public string Play(string name)
    {
        var item = Get(name);
        if (!playing.Add(item.name)) return $"Bind `{name}` is being played already.";
        foreach (var command in item.commands.ToArray()) console.Run(command);
        playing.Remove(item.name);
        return $"Bind `{name.ToLowerInvariant()}` played.";
    }

    [Command("Remove binding command")]
    public string Remove(string name)
    {
        var item = Get(name);
        var count = data.items.RemoveAll(other => other.IsNamed(item.name));
        return string.Join('\n', Enumerable.Repeat($"Command {name.ToLowerInvariant()} removed", count));
    }

    [Command("List all bindings")]
    public string List() => List(data.items);

    [Command("List binding by name")]
    public string List(string name) => Describe(Get(name));

    [Command("Add autostart command")]
    public string? AutoStart(string name) => AutoStart(AutoStartType.Add, name);

    [Command("Add/Remove autostart command. Type: Add, Remove")]
    public string AutoStart(AutoStartType type, string name)
    {
        Get(name).autostart = type == AutoStartType.Add;
        return type == AutoStartType.Add ? $"Bind `{name}` added to autostart." : $"Bind `{name}` removed from autostart.";
    }

    [Command("List all autostart commands")]
    public string AutoStart() => List(data.items.FindAll(item => item.autostart));

    [Command("Export binding commands")]
    public string Export(string fileName) => $"File `{CommandScriptFile.Write(fileName, data)}` has been exported.";

    [Command("Import binding commands")]
    public string Import(string fileName, ImportFlag flag) => Import(fileName, flag, isSilent: false);

    private string Import(string fileName, ImportFlag flag, bool isSilent)
    {
        var path = CommandScriptFile.GetPath(fileName);
        if (!File.Exists(path)) return isSilent ? "" : $"File `{path}` not found.";
        var read = CommandScriptFile.Read(path);
        if (flag == ImportFlag.Override) data = read;
        else data.Merge(read);
        foreach (var name in read.items.Where(item => item.autostart).Select(item => item.name).ToArray()) console.Print(Play(name));
        return $"File `{path}` has been imported.";
    }

    /// <summary>Adds an entered line to the script that is being recorded, unless the line is a "bind" command.</summary>
    private void Record(string line)
    {
        if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries)[0].ToLowerInvariant() is not ("bind" or "b")) open?.commands.Add(line);
    }

    private CommandScripts.Item Get(string name)
        => data.Find(name) ?? throw new FormatException($"Bind with name `{name.ToLowerInvariant()}` doesn't exists!");

    private static string List(List<CommandScripts.Item> items)
        => string.Join('\n', [Line, .. items.Select(item => $"Command `{item.name}`:\n{Describe(item)}"), $"Commands: {items.Count}", Line]);

    private static string Describe(CommandScripts.Item item)
        => string.Join('\n', [$"Autostart: {item.autostart}", .. item.commands.Select(command => $"\t{command}")]);
}
