using System.Text.Json;
using KX.Content.Data;

namespace VL2.Content;

/// <summary>Finds errors in the table whose numbers override numbers in records.</summary>
public static class NumberOverridesCheck
{
    private const string Name = "content/numbers.json";

    /// <param name="keys">The keys of all numbers in records.</param>
    public static IEnumerable<DataError> Run(string file, IEnumerable<string> keys)
    {
        try
        {
            return DataFile.Parse(File.ReadAllBytes(file), Name).members.Select(member => Check(member.name, member.value, keys)).OfType<DataError>();
        }
        catch (JsonException error)
        {
            return [new(Name, error)];
        }
    }

    private static DataError? Check(string key, DataNode value, IEnumerable<string> keys)
    {
        if (value.kind != DataNode.Kind.Number) return new(value, $"{value} stands where a number belongs");
        return keys.Contains(key) ? null : new(value, $"No record names the key \"{key}\" beside a number");
    }
}
