using System.Buffers.Text;
using System.Text;
using System.Text.Json;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>Looks at the text of a map that a stranger may have made, before any memory is taken for what it says.</summary>
internal static class PackedText
{
    /// <summary>With all signs around them. Roads between forty buildings need 90000.</summary>
    private const int MostValues = 120_000;

    /// <summary>Each can become much larger than it looks. The largest map of the game has 500.</summary>
    private const int MostObjects = 10_000;

    /// <summary>Nothing on a map is farther away, takes longer, or comes in greater numbers.</summary>
    private const double GreatestNumber = 30_000;

    /// <summary>In letters. Those of the game have less than a hundred, and to lay out a very long one takes for ever.</summary>
    private const int LongestText = 1000;

    private const int LongestShown = 20;

    /// <summary>They only tell things from each other, or lead chance, and can be any.</summary>
    private static readonly string[] freeNumbers = [.. RecordFiles.ownNumbers, "seed"];

    /// <exception cref="InvalidDataException">It would become too large.</exception>
    /// <exception cref="JsonException">It is damaged.</exception>
    public static void Check(ReadOnlySpan<byte> text)
    {
        var reader = new Utf8JsonReader(text, DataFile.options);
        var (values, objects, isFree) = (0, 0, false);
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.StartObject) objects++;
            if (++values > MostValues || objects > MostObjects) throw new InvalidDataException("It says more than any map needs");
            if (reader.TokenType == JsonTokenType.Number && !isFree) CheckNumber(reader.ValueSpan);
            if (reader.TokenType is JsonTokenType.String or JsonTokenType.PropertyName && reader.ValueSpan.Length > LongestText
                && reader.GetString()!.Length > LongestText) // in the file a letter can take six
                throw new InvalidDataException($"No text of a map has more than {LongestText} letters");
            isFree = reader.TokenType == JsonTokenType.PropertyName && IsFree(ref reader);
        }
    }

    private static void CheckNumber(ReadOnlySpan<byte> digits)
    {
        if (!Utf8Parser.TryParse(digits, out double number, out _) || !(Math.Abs(number) <= GreatestNumber))
            throw new InvalidDataException($"No map needs such a number: {Encoding.ASCII.GetString(digits[..int.Min(LongestShown, digits.Length)])}");
    }

    private static bool IsFree(ref Utf8JsonReader reader)
    {
        foreach (var name in freeNumbers)
            if (reader.ValueTextEquals(name)) return true;
        return false;
    }
}
