namespace VL2.Managers.Multiplayer;

/// <summary>One thing that a command package may ask for.</summary>
internal sealed class Command
{
    private readonly Type target;
    private readonly Type[] parameters;
    private readonly Action<NetworkObject, object?[]> run;

    private Command(string name, CommandRight right, Type target, Type[] parameters, Action<NetworkObject, object?[]> run)
        => (this.name, this.right, this.target, this.parameters, this.run) = (name, right, target, parameters, run);

    public string name { get; }

    public CommandRight right { get; }

    public IReadOnlyList<Type> parameterTypes => parameters;

    public bool IsFor(NetworkObject receiver) => target.IsInstanceOfType(receiver);

    public bool Accepts(object?[] arguments)
    {
        if (arguments.Length != parameters.Length) return false;
        for (var i = 0; i < arguments.Length; i++)
            if (arguments[i]?.GetType() != parameters[i]) return false;
        return true;
    }

    /// <param name="arguments">Those that the command accepts.</param>
    public void Run(NetworkObject receiver, object?[] arguments) => run(receiver, arguments);

    public static Command Of<T>(CommandRight right, string name, Action<T> run) where T : NetworkObject
        => new(name, right, typeof(T), [], (target, _) => run((T)target));

    public static Command Of<T, T1>(CommandRight right, string name, Action<T, T1> run) where T : NetworkObject
        => new(name, right, typeof(T), [typeof(T1)], (target, given) => run((T)target, (T1)given[0]!));

    public static Command Of<T, T1, T2>(CommandRight right, string name, Action<T, T1, T2> run) where T : NetworkObject
        => new(name, right, typeof(T), [typeof(T1), typeof(T2)], (target, given) => run((T)target, (T1)given[0]!, (T2)given[1]!));

    public static Command Of<T, T1, T2, T3>(CommandRight right, string name, Action<T, T1, T2, T3> run) where T : NetworkObject
        => new(name, right, typeof(T), [typeof(T1), typeof(T2), typeof(T3)],
            (target, given) => run((T)target, (T1)given[0]!, (T2)given[1]!, (T3)given[2]!));

    public static Command Of<T, T1, T2, T3, T4, T5>(CommandRight right, string name, Action<T, T1, T2, T3, T4, T5> run)
        where T : NetworkObject
        => new(name, right, typeof(T), [typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5)],
            (target, given) => run((T)target, (T1)given[0]!, (T2)given[1]!, (T3)given[2]!, (T4)given[3]!, (T5)given[4]!));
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
