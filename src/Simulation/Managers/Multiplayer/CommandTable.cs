using System.Reflection;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Managers.Multiplayer.CommandRight;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// All that commands can do. Packages come from other machines and from files: whatever they name that doesn't stand here never
/// runs. Names and arguments stay as they are, since recorded matches hold them.
/// </summary>
public static class CommandTable
{
    private static readonly Command[] commands =
    [
        Of<Player>(Owner, nameof(Player.MoveUnits_RPC)),
        Of<Player>(Owner, nameof(Player.UpgradeBuildings_RPC)),
        Of<Player>(Owner, nameof(Player.UpgradeManualMorale_RPC)),
        Of<Player>(Owner, nameof(Player.ActivateSkillElement_RPC)),
        Of<Player>(Owner, nameof(Player.SendEmotion_RPC)),
        Of<Player>(Owner, nameof(Player.TellLesson_RPC)),
        Of<Player>(Owner, nameof(Player.OnPlayerSurrender_RPC)),
        Of<Player>(Server, nameof(Player.OnPlayerDefeatTimeout_RPC)),
        Of<Player>(Server, nameof(Player.OnPlayerConnected_RPC)),
        Of<Player>(Server, nameof(Player.OnPlayerDisconnected_RPC)),
        Of<Player>(Server, nameof(Player.OnPlayerConnectionPoor_RPC)),
        Of<Player>(Server, nameof(Player.OnPlayerConnectionGood_RPC)),
        Of<Player>(ThisMachine, nameof(Player.SetEnergyLevel_RPC)),
        Of<Player>(ThisMachine, nameof(Player.SetMoraleLevel_RPC)),
        Of<PointInfo>(Owner, nameof(PointInfo.Upgrade_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.AddUnits_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.SetLevel_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.SetOwner_RPC)),
    ];

    /// <summary>Whether a player can give such a command. Whether it is the right player depends on whom it addresses.</summary>
    public static bool IsForPlayers(NetworkPackage package)
    {
        foreach (var command in commands)
            if (command.name == package.methodName) return command.right == Owner && command.group == package.networkGroup;
        return false;
    }

    internal static Command? Find(NetworkObject receiver, string name)
    {
        foreach (var command in commands)
            if (command.name == name && command.IsFor(receiver)) return command;
        return null;
    }

    /// <summary>What a command needs to know, or none for an unknown one.</summary>
    internal static IReadOnlyList<Type>? FindParameters(string name)
        => Array.Find(commands, command => command.name == name)?.parameterTypes;

    private static Command Of<T>(CommandRight right, string method) where T : NetworkObject
        => new(right, typeof(T).GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!);
}
