using System.Collections;
using System.Text.Json;
using KX.Content;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Reads the numbers that overrule those of the records, so that balance can be tuned in one place.</summary>
public sealed class GameDataManager : BaseManager<GameDataManager>
{
    private static readonly JsonSerializerOptions format = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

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
            GameDataTable.Fill(JsonSerializer.Deserialize<Dictionary<string, double>>(File.ReadAllBytes(file), format) ?? []);
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.Error($"{file}: {error.Message}");
        }
    }
}
