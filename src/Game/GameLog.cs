using KX;
using KX.Engine;

namespace VL2;

/// <summary>The game's way to write to the log, with a switch and with texts that grow along a trace.</summary>
public static class GameLog
{
    private const string TraceTemplate = "{0} / {1}";

    private static readonly Dictionary<string, string> _traces = [];

    /// <summary>Off, only what is loaded and unloaded is still written.</summary>
    public static bool Enabled { get; set; } = true;

    /// <param name="context">The object that the message is about.</param>
    public static void Log(string message, EngineObject? context = null) => Write(KX.Engine.Log.Info, message, context);

    public static void LogWarning(string message, EngineObject? context = null) => Write(KX.Engine.Log.Warning, message, context);

    public static void LogError(string message, EngineObject? context = null)
        => Write(text => KX.Engine.Log.Error(text), message, context);

    public static void LogError(Exception error, EngineObject? context = null)
        => Write(text => KX.Engine.Log.Error(text, error), error.Message, context);

    public static void LogWarningFormat(string format, params object?[] arguments) => LogWarning(string.Format(format, arguments));

    public static void LogErrorFormat(string format, params object?[] arguments) => LogError(string.Format(format, arguments));

    public static void LogResourceLoad(string message) => KX.Engine.Log.Debug(message);

    public static void LogResourceUnload(string message) => KX.Engine.Log.Debug(message);

    /// <summary>Marks the message for a text that shows colours.</summary>
    public static string GetColorTemplate(string message, Color color)
        => $"<color=#{Channel(color.r):X2}{Channel(color.g):X2}{Channel(color.b):X2}>{message}</color>";

    /// <summary>Adds the node to the key's trace and gives the whole, such as "menu / shop / chest".</summary>
    public static string? SetTrace(string key, object? node)
    {
        if (node == null) return null;
        return _traces[key] = _traces.TryGetValue(key, out var trace) ? string.Format(TraceTemplate, trace, node) : $"{node}";
    }

    private static void Write(Action<string> write, string message, EngineObject? context)
    {
        if (Enabled) write(context == null ? message : $"{message} ({context})");
    }

    private static byte Channel(float value) => unchecked((byte)(int)(value * 255));
}
