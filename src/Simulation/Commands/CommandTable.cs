using System.Reflection;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Tutorials;
using static VL2.Managers.Multiplayer.CommandRight;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// All that commands can do. They come from other machines and from files: whatever they name that doesn't stand here never
/// runs. Names and arguments stay as they are, since recorded matches hold them.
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

    /// <summary>Whether any player can give such a command.</summary>
    private static bool IsForPlayers(NetworkPackage command)
    {
        foreach (var kind in kinds)
            if (kind.name == command.methodName) return kind.right == Owner && kind.group == command.networkGroup;
        return false;
    }

    /// <summary>
    /// Whether this player can give such a command: orders for a player come from that player. Who owns a building depends on the tick: the match
    /// itself looks at that.
    /// </summary>
    public static bool IsFrom(byte player, NetworkPackage command) => IsForPlayers(command) && command.header.playerIndex == player
        && !IsForTrying(command) && (command.networkGroup != NetworkGroup.Players || command.networkId == player + 1);

    /// <summary>Whoever makes lessons chooses chapters and skips them. In a battle that counts, some would bring energy again and again.</summary>
    private static bool IsForTrying(NetworkPackage command) => command.methodName == nameof(Player.TellLesson_RPC)
        && command.parameters is [byte what, ..] && (LessonEvent)what is LessonEvent.Skipped or LessonEvent.ChapterChosen;

    internal static CommandKind? Find(NetworkObject receiver, string name)
    {
        foreach (var kind in kinds)
            if (kind.name == name && kind.IsFor(receiver)) return kind;
        return null;
    }

    /// <summary>What a command needs to know, or none for an unknown one.</summary>
    internal static IReadOnlyList<Type>? FindParameters(string name)
        => Array.Find(kinds, kind => kind.name == name)?.parameterTypes;

    private static CommandKind Of<T>(CommandRight right, string method) where T : NetworkObject
        => new(right, typeof(T).GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!);
}

/// <summary>
/// One thing that commands can ask for: a method of the object that it addresses. Commands are played within the ticks, so
/// to find, check and run them leaves no garbage.
/// </summary>
internal sealed class CommandKind(CommandRight right, MethodInfo method)
{
    private readonly Type[] parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];

    public string name { get; } = method.Name;

    public CommandRight right { get; } = right;

    /// <summary>The group of the objects that can be asked for it.</summary>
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

    /// <param name="arguments">As many as the command takes, each of the right type: see <see cref="Accepts"/>.</param>
    public void Run(NetworkObject receiver, object?[] arguments)
        => method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}

/// <summary>Who may give a command.</summary>
internal enum CommandRight
{
    /// <summary>The player for whom it is, or who owns the building for which it is.</summary>
    Owner,

    /// <summary>The match server, which knows who is still there.</summary>
    Server,

    /// <summary>Anybody, in a match on this machine alone: such commands change what players must earn.</summary>
    ThisMachine,
}
