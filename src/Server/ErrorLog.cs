using KX.Engine;

namespace Server;

/// <summary>
/// Logs errors. Repetitions within a minute are only counted, so that a client that triggers the same error again and again can't fill the disk.
/// </summary>
internal sealed class ErrorLog(TimeProvider clock)
{
    /// <summary>For how many milliseconds repetitions of an error are only counted.</summary>
    private const long Pause = 60_000;

    private readonly Dictionary<string, LoggedError> errors = [];

    /// <param name="message">Describes the error. It must not contain anything that clients choose, since each new description is logged.</param>
    public void Write(string message, Exception error)
    {
        if (Count($"{message} {error.GetType()} {error.TargetSite}") is { } before) Log.Error(Describe(message, before), error);
    }

    /// <summary>Logs a problem that isn't an error of the server, such as a manipulated client.</summary>
    /// <param name="example">What has happened this time.</param>
    public void Warn(string message, string example)
    {
        if (Count(message) is { } before) Log.Warning($"{Describe(message, before)}: {example}");
    }

    /// <returns>How many repetitions were only counted since the last entry in the log; null if this one is only counted, too.</returns>
    private int? Count(string key)
    {
        var now = clock.GetUnixTime();
        lock (errors)
        {
            var loggedError = errors.GetValueOrDefault(key);
            if (loggedError != null && now - loggedError.written is >= 0 and < Pause) // the clock can have been set back
            {
                loggedError.count++;
                return null;
            }
            errors[key] = new() { written = now };
            return loggedError?.count ?? 0;
        }
    }

    private static string Describe(string message, int before)
        => before == 0 ? message : $"{message} (repeated {before} times since the last log line about it)";

    private sealed class LoggedError
    {
        public long written;
        public int count;
    }
}
