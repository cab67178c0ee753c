using System.Reflection;
using VL2.Gameplay;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// One thing that commands can ask for: a method of the object that it addresses. Commands are played within the ticks, so
/// to find, check and run them leaves no garbage.
/// </summary>
internal sealed class CommandKind(CommandRight right, MethodInfo method)
{
    private readonly Type[] parameters = [.. method.GetParameters().Select(parameter => parameter.ParameterType)];

    public string name { get; } = method.Name;

    public CommandRight right { get; } = right;

    /// <summary>Where those are who can be asked for it.</summary>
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

    /// <param name="arguments">Those that the command accepts.</param>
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
