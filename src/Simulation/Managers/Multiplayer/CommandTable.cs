using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Managers.Multiplayer.Command;
using static VL2.Managers.Multiplayer.CommandRight;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// All that commands can do. Packages come from other machines and from files: whatever they name that doesn't stand here never
/// runs. Names and arguments stay as they are, since recorded matches hold them.
/// </summary>
internal static class CommandTable
{
    private static readonly Command[] commands =
    [
        Of(Owner, nameof(Player.MoveUnits_RPC), (Player player, List<int> pointIndexes, List<int> pointValues, int toIndex)
            => player.MoveUnits_RPC(pointIndexes, pointValues, toIndex)),
        Of(Owner, nameof(Player.UpgradeBuildings_RPC), (Player player, List<int> pointIdx, byte upgradeAction)
            => player.UpgradeBuildings_RPC(pointIdx, upgradeAction)),
        Of(Owner, nameof(Player.UpgradeManualMorale_RPC), (Player player, int typeVal)
            => player.UpgradeManualMorale_RPC(typeVal)),
        Of(Owner, nameof(Player.SendEmotion_RPC), (Player player, int emotionIndex) => player.SendEmotion_RPC(emotionIndex)),
        Of(Owner, nameof(Player.OnPlayerSurrender_RPC), (Player player) => player.OnPlayerSurrender_RPC()),
        Of(Server, nameof(Player.OnPlayerDefeatTimeout_RPC), (Player player) => player.OnPlayerDefeatTimeout_RPC()),
        Of(Server, nameof(Player.OnPlayerConnected_RPC), (Player player) => player.OnPlayerConnected_RPC()),
        Of(Server, nameof(Player.OnPlayerDisconnected_RPC), (Player player) => player.OnPlayerDisconnected_RPC()),
        Of(Server, nameof(Player.OnPlayerConnectionPoor_RPC), (Player player) => player.OnPlayerConnectionPoor_RPC()),
        Of(Server, nameof(Player.OnPlayerConnectionGood_RPC), (Player player) => player.OnPlayerConnectionGood_RPC()),
        Of(ThisMachine, nameof(Player.SetEnergyLevel_RPC), (Player player, int value) => player.SetEnergyLevel_RPC(value)),
        Of(ThisMachine, nameof(Player.SetMoraleLevel_RPC), (Player player, float value) => player.SetMoraleLevel_RPC(value)),

        // Time and cost are what the sender has seen. What counts is what each client works out itself.
        Of(Owner, nameof(PointInfo.Upgrade_RPC), (PointInfo point, byte type, int level, int newOwner, float _, int _)
            => point.Upgrade_RPC(type, level, newOwner)),
        Of(ThisMachine, "AddUnits_RPC", (PointInfo point, float count) => point.baseModule.Add(count)),
        Of(ThisMachine, "SetLevel_RPC", (PointInfo point, int level) => point.baseModule.SetLevel(level)),
        Of(ThisMachine, "SetOwner_RPC", (PointInfo point, int playerIndex) =>
        {
            if (point.battle.players.GetByIndex(playerIndex) is { } player) point.baseModule.Catch(player);
        }),
    ];

    public static Command? Find(NetworkObject receiver, string name)
    {
        foreach (var command in commands)
            if (command.name == name && command.IsFor(receiver)) return command;
        return null;
    }

    /// <summary>What a command needs to know, or none for an unknown one.</summary>
    public static IReadOnlyList<Type>? FindParameters(string name)
        => Array.Find(commands, command => command.name == name)?.parameterTypes;
}
