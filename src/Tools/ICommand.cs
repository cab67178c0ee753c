namespace Tools;

/// <summary>A command of the program.</summary>
internal interface ICommand
{
    string name { get; }

    /// <summary>The command's arguments and a description.</summary>
    string usage { get; }

    /// <summary>Runs the command and returns the exit code. Throws <see cref="UsageException"/> for invalid arguments.</summary>
    int Run(string[] arguments);
}

/// <summary>Thrown when arguments make no sense. The message says why.</summary>
internal sealed class UsageException(string message) : Exception(message);
