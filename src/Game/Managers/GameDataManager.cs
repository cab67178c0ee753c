using System.Collections;
using System.Globalization;
using System.Text.Json;
using KX.Content;
using KX.Content.Data;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Reads the numbers that overrule those of the records, so that balance can be tuned in one place.</summary>
public sealed class GameDataManager : BaseManager<GameDataManager>
{
    public override IEnumerator Initialize(Action? callback)
    {
        Load(ContentFolder.Of("numbers.json"));
        return base.Initialize(callback);
    }

    /// <summary>A broken file changes nothing.</summary>
    public static void Load(string file)
    {
        try
        {
            GameDataTable.Fill(ReadNumbers(DataFile.Parse(File.ReadAllBytes(file), file)));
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
