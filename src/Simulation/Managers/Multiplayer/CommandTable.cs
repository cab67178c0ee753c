namespace VL2.Managers.Multiplayer;

/// <summary>
/// All that commands can do. Packages come from other machines and from files: whatever they name that doesn't stand here never
/// runs. Names and arguments stay as they are, since recorded matches hold them.
/// </summary>
internal static class CommandTable
{
    private static readonly Command[] commands =
    [
    ];

    public static Command? Find(NetworkObject receiver, string name)
    {
        foreach (var command in commands)
            if (command.name == name && command.IsFor(receiver)) return command;
        return null;
    }

    /// <summary>Without a receiver at hand: no two commands share their name.</summary>
    public static Command? Find(string name) => Array.Find(commands, command => command.name == name);
}
