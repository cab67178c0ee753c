using System.Globalization;
using System.Text.Json;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace VL2.Database;

/// <summary>Loads numbers that override those in records, so that the balance can be tuned in one file.</summary>
public static class NumberOverridesFile
{
    public static string file => ContentFolder.Of("numbers.json");

    public static void Load() => Load(file);

    /// <summary>An invalid file changes nothing.</summary>
    public static void Load(string file)
    {
        try
        {
            NumberOverrides.Fill(ReadNumbers(DataFile.Parse(File.ReadAllBytes(file), file)));
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.Error($"{file}: {error.Message}");
        }
    }

    private static Dictionary<string, double> ReadNumbers(DataNode table)
    {
        var numbers = new Dictionary<string, double>();
        foreach (var (key, value) in table.members)
            if (value.kind == DataNode.Kind.Number) numbers[key] = double.Parse(value.text, CultureInfo.InvariantCulture);
        return numbers;
    }
}
