using System.Collections.Concurrent;
using KX.Engine;

namespace VL2.DeveloperConsole;

/// <summary>A line in the console's output.</summary>
/// <param name="isCommand">Whether the line is a command that was run. A click on it runs it again.</param>
internal sealed record ConsoleOutputLine(string text, LogLevel level = LogLevel.Info, bool isCommand = false);

/// <summary>Runs commands, and stores the output of the console: commands, results and log messages.</summary>
internal sealed class CommandConsole : IDisposable
{
    private const int MaxLines = 2000;

    private readonly List<ConsoleOutputLine> shown = [];
    private readonly List<string> written = [];
    private readonly ConcurrentQueue<ConsoleOutputLine> heard = new();

    public CommandConsole()
    {
        table = new(this);
        Log.Written += OnLog;
    }

    public ConsoleCommandTable table { get; }

    /// <summary>The latest lines of the output, from old to new.</summary>
    public IReadOnlyList<ConsoleOutputLine> lines => shown;

    /// <summary>All entered commands, the latest last.</summary>
    public IReadOnlyList<string> history => written;

    public PerformanceMeters meters { get; } = new();

    /// <summary>Scripts that have a button each.</summary>
    public CommandScripts presets { get; set; } = new();

    /// <summary>The number of changes to <see cref="lines"/>.</summary>
    public int changes { get; private set; }

    /// <summary>Raised when all commands are available, to load the saved scripts.</summary>
    public event Action? Started;

    /// <summary>Raised with each entered line, before it is executed.</summary>
    public event Action<string>? Entered;

    /// <summary>Raised on any thread when an error with an exception was logged.</summary>
    public event Action? Failed;

    public void Dispose() => Log.Written -= OnLog;

    public void Start()
    {
        foreach (var begin in Delegate.EnumerateInvocationList(Started)) Try(begin);
    }

    /// <summary>Runs a line that was entered, and adds it to the history.</summary>
    public void Enter(string line)
    {
        if (string.IsNullOrWhiteSpace(line)) return;
        written.Add(line);
        Entered?.Invoke(line);
        Run(line);
    }

    /// <summary>Runs a command. Errors are printed rather than thrown.</summary>
    public void Run(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return;
        Add(new(line, isCommand: true));
        string[][] commands = words is ["version"] ? [["productinfo", "version"], ["uiwl", "version"]] : [words];
        foreach (var command in commands) Try(() =>
        {
            if (table.Run(command) is { Length: > 0 } answer) Print(answer);
        });
    }

    public void Print(string text, LogLevel level = LogLevel.Info)
    {
        foreach (var line in text.Split('\n')) Add(new(line, level));
    }

    /// <summary>Adds the lines that were logged since the last frame.</summary>
    public void Update()
    {
        while (heard.TryDequeue(out var line)) Add(line);
    }

    private void Try(Action action)
    {
        try
        {
            action();
        }
        catch (FormatException error)
        {
            Print(error.Message, LogLevel.Warning);
        }
        catch (Exception error)
        {
            Log.Error("A console command failed", error);
        }
    }

    private void OnLog(LogLevel level, string text, Exception? error)
    {
        heard.Enqueue(new(LogLine.Format(level, text, error).Split('\n')[0], level));
        if (error != null) Failed?.Invoke();
    }

    private void Add(ConsoleOutputLine line)
    {
        if (shown.Count == MaxLines) shown.RemoveRange(0, MaxLines / 2);
        shown.Add(line);
        changes++;
    }
}
