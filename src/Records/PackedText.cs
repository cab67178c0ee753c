using System.Buffers.Text;
using System.Text;
using System.Text.Json;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>Looks at the text of a map that a stranger may have made, before any memory is taken for what it says.</summary>
internal static class PackedText
{
    /// <summary>The largest map of the game has half as many.</summary>
    private const int MostValues = 30_000;

    /// <summary>Nothing on a map is farther away, takes longer, or comes in greater numbers.</summary>
    private const double GreatestNumber = 30_000;

    private const int LongestShown = 20;

    /// <exception cref="InvalidDataException">It would become too large.</exception>
    /// <exception cref="JsonException">It is damaged.</exception>
    public static void Check(ReadOnlySpan<byte> text)
    {
        var reader = new Utf8JsonReader(text, DataFile.options);
        var (count, isOwnNumber) = (0, false);
        while (reader.Read())
        {
            if (++count > MostValues) throw new InvalidDataException($"It says more than any map needs: {MostValues} values are the most");
            if (reader.TokenType == JsonTokenType.Number && !isOwnNumber) CheckNumber(reader.ValueSpan);
            isOwnNumber = reader.TokenType == JsonTokenType.PropertyName && IsOwnNumber(ref reader);
        }
    }

    private static void CheckNumber(ReadOnlySpan<byte> digits)
    {
        if (!Utf8Parser.TryParse(digits, out double number, out _) || !(Math.Abs(number) <= GreatestNumber))
            throw new InvalidDataException($"No map needs such a number: {Encoding.ASCII.GetString(digits[..int.Min(LongestShown, digits.Length)])}");
    }

    private static bool IsOwnNumber(ref Utf8JsonReader reader)
    {
        foreach (var name in RecordFiles.ownNumbers)
            if (reader.ValueTextEquals(name)) return true;
        return false;
    }
}
