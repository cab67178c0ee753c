using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// All that commands can do. Packages come from other machines and from files: whatever they name that doesn't stand here never
/// runs. Names and arguments stay as they are, since recorded matches hold them.
/// </summary>
internal static class CommandTable
{
    private static readonly Command[] commands =
    [
        // Time and cost are what the sender has seen. What counts is what each client works out itself.
        Command.Of<PointInfo, byte, int, int, float, int>(CommandRight.Owner, nameof(PointInfo.Upgrade_RPC),
            (point, type, level, newOwner, _, _) => point.Upgrade_RPC(type, level, newOwner)),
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
