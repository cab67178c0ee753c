namespace Tools;

/// <summary>One of the things that the program can do.</summary>
internal interface ICommand
{
    string name { get; }

    /// <summary>The arguments of the command, and what it does.</summary>
    string usage { get; }

    /// <summary>Gives the program's exit code. Throws <see cref="UsageException"/> when it can't do anything with its arguments.</summary>
    int Run(string[] arguments);
}

/// <summary>The arguments make no sense; the message says why.</summary>
internal sealed class UsageException(string message) : Exception(message);
