using System.Reflection;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Managers.Multiplayer.CommandRight;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// All methods that commands can call. Commands come from other machines and from files, so anything not listed here is rejected. Names and
/// parameters must never change, since replays contain them.
/// </summary>
public static class CommandTable
{
    private static readonly CommandKind[] kinds =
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
        Of<Player>(ThisMachine, nameof(Player.SetAsleep_RPC)),
        Of<PointInfo>(Owner, nameof(PointInfo.Upgrade_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.AddUnits_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.SetLevel_RPC)),
        Of<PointInfo>(ThisMachine, nameof(PointInfo.SetOwner_RPC)),
    ];

    /// <summary>Whether players can give such a command.</summary>
    private static bool IsForPlayers(NetworkPackage command)
    {
        foreach (var kind in kinds)
            if (kind.name == command.methodName) return kind.right == Owner && kind.group == command.networkGroup;
        return false;
    }

    /// <summary>
    /// Whether this player can give such a command. The owner of a building isn't checked here, but when the match runs the command.
    /// </summary>
    public static bool IsFrom(byte player, NetworkPackage command) => IsForPlayers(command) && command.header.playerIndex == player
        && !IsForTrying(command) && (command.networkGroup != NetworkGroup.Players || command.networkId == player + 1);

    /// <summary>
    /// Whether this command skips the current steps of a tutorial or chooses a chapter. Only the developer console gives such commands.
    /// </summary>
    private static bool IsForTrying(NetworkPackage command) => command.methodName == nameof(Player.TellLesson_RPC)
        && command.parameters is [byte what, ..] && (TutorialEventType)what is TutorialEventType.Skipped or TutorialEventType.ChapterChosen;

    internal static CommandKind? Find(NetworkObject receiver, string name)
    {
        foreach (var kind in kinds)
            if (kind.name == name && kind.IsFor(receiver)) return kind;
        return null;
    }

    /// <summary>The parameter types of a command, or null if it is unknown.</summary>
    internal static IReadOnlyList<Type>? FindParameters(string name)
        => Array.Find(kinds, kind => kind.name == name)?.parameterTypes;

    private static CommandKind Of<T>(CommandRight right, string method) where T : NetworkObject
        => new(right, typeof(T).GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!);
}

/// <summary>A type of command, which calls a method of the object that it is addressed to.</summary>
internal sealed class CommandKind(CommandRight right, MethodInfo method)
{
    private readonly Type[] parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];

    public string name { get; } = method.Name;

    public CommandRight right { get; } = right;

    /// <summary>The group of objects that have this method.</summary>
    public NetworkGroup group { get; } = method.DeclaringType == typeof(Player) ? NetworkGroup.Players : NetworkGroup.Points;

    public IReadOnlyList<Type> parameterTypes => parameters;

    public bool IsFor(NetworkObject receiver) => method.DeclaringType == receiver.GetType();

    public bool Accepts(object?[] arguments)
    {
        if (arguments.Length != parameters.Length) return false;
        for (var i = 0; i < arguments.Length; i++)
            if (arguments[i]?.GetType() != parameters[i]) return false;
        return true;
    }

    /// <param name="arguments">The arguments, which must have been checked by <see cref="Accepts"/>.</param>
    public void Run(NetworkObject receiver, object?[] arguments)
        => method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}

/// <summary>Who may give a command.</summary>
internal enum CommandRight
{
    /// <summary>The player that the command is addressed to, or the owner of the building that it is addressed to.</summary>
    Owner,

    /// <summary>The match server, which knows which players are connected.</summary>
    Server,

    /// <summary>Any player in a local match. The developer console uses these commands to change the match.</summary>
    ThisMachine,
}
