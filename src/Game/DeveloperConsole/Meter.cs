using System.Globalization;

namespace VL2.DeveloperConsole;

/// <summary>What was measured in the last minute.</summary>
/// <param name="format">How a value is written.</param>
internal sealed class Meter(string format)
{
    private const int MostValues = 60;

    private readonly List<float> all = [];

    /// <summary>Whether somebody wants to see it.</summary>
    public bool isShown { get; set; }

    /// <summary>The values, the latest last.</summary>
    public IReadOnlyList<float> values => all;

    public string caption => all.Count > 0 ? string.Format(CultureInfo.InvariantCulture, format, all[^1]) : "";

    public void Add(float value)
    {
        if (all.Count == MostValues) all.RemoveAt(0);
        all.Add(value);
    }
}
