/*
 * Turns data nodes into typed values such as numbers, vectors, colours and curves. TryGet looks a
 * type up in one table and hands out a function with a phrase for error messages; the caller then
 * runs the function on a node. Readers of compound values build on Number, Numbers and ReadColor,
 * and one bad part makes the whole value null.
 */
using System.Globalization;
using KX.Engine;
using static KX.Content.Data.DataNode.Kind;

namespace KX.Content.Data;

/// <summary>Reads simple values, such as numbers and colours. A reader returns null for an invalid value.</summary>
internal static class ValueReaders
{
    /// <summary>
    /// Keyed by the exact type, so a nullable form such as int? isn't found. The functions return
    /// boxed values of the key's type.
    /// </summary>
    private static readonly Dictionary<Type, (Func<DataNode, object?> read, string form)> readers = new()
    {
        [typeof(string)] = (node => node.kind == Text ? node.text : null, "a text"),
        [typeof(bool)] = (node => node.kind == Switch ? node.text == "true" : null, "true or false"),
        [typeof(sbyte)] = Whole<sbyte>(),
        [typeof(byte)] = Whole<byte>(),
        [typeof(int)] = Whole<int>(),
        [typeof(uint)] = Whole<uint>(),
        [typeof(long)] = Whole<long>(),
        [typeof(float)] = Decimal(),
        [typeof(DateOnly)] = (node => DateOnly.TryParseExact(node.text, "yyyy-MM-dd", out var day) ? day : null, "a day such as \"2027-03-31\""),
        [typeof(PictureId)] = (node => node.kind == Text ? new PictureId(node.text) : null, "the path of a picture"),
        [typeof(SoundId)] = (node => node.kind == Text ? new SoundId(node.text) : null, "the name of a sound"),
        [typeof(LocalizationKey)] = (node => node.kind == Text ? new LocalizationKey(node.text) : null, "the key of a text"),
        [typeof(OverridableInt)] = Tunable(Whole<int>(), (int own, string? key) => new OverridableInt(own, key)),
        [typeof(OverridableFloat)] = Tunable(Decimal(), (float own, string? key) => new OverridableFloat(own, key)),
        [typeof(Vector2)] = (node => Numbers(node, 2) is [var x, var y] ? new Vector2(x, y) : null, "[x, y]"),
        [typeof(Vector3)] = (node => Numbers(node, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : null, "[x, y, z]"),
        [typeof(Vector2Int)] = (node => Numbers(node, 2) is [var x, var y] && float.IsInteger(x) && float.IsInteger(y)
            ? new Vector2Int((int)x, (int)y) : null, "[x, y] in whole numbers"),
        [typeof(Rect)] = (node => Numbers(node, 4) is [var x, var y, var width, var height] ? new Rect(x, y, width, height) : null,
            "[x, y, width, height]"),
        [typeof(Color)] = (ReadColor, "a colour such as \"#4083f3\""),
        [typeof(Curve)] = (ReadCurve, "a list of [time, value] with rising times"),
        [typeof(Gradient)] = (ReadGradient, "a list of [place, colour]"),
    };

    /// <summary>Finds the reader of a type, and a description of the expected value for error messages.</summary>
    public static bool TryGet(Type type, out Func<DataNode, object?> read, out string form)
    {
        var found = readers.TryGetValue(type, out var reader);
        (read, form) = reader;
        // For an unknown type both out values are null despite their declared types, so check this
        // result first.
        return found;
    }

    /// <summary>
    /// AllowLeadingSign alone rules out spaces, fractions and exponents, and TryParse fails beyond
    /// the range of T: for byte, "255" is read, but "256" and "1.5" give null.
    /// </summary>
    private static (Func<DataNode, object?>, string) Whole<T>() where T : struct, System.Numerics.INumber<T>
        => (node =>
            node.kind == DataNode.Kind.Number && T.TryParse(node.text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
            ? value : null, "a whole number");

    /// <summary>
    /// Boxing the float? gives either null or a plain float, which the type test in Tunable needs.
    /// </summary>
    private static (Func<DataNode, object?>, string) Decimal() => (node => Number(node), "a number");

    /// <summary>
    /// The kind is checked first because float.Parse throws on text that isn't a number. Too large
    /// a number parses as infinity, so "1e39" gives null.
    /// </summary>
    private static float? Number(DataNode node)
        => node.kind == DataNode.Kind.Number && float.Parse(node.text, CultureInfo.InvariantCulture) is var number && float.IsFinite(number) ? number
        : null;

    /// <summary>Returns a reader for a plain number, or for a number with a key by which <see cref="NumberOverrides"/> can override it.</summary>
    private static (Func<DataNode, object?>, string) Tunable<T>((Func<DataNode, object?> read, string form) plain, Func<T, string?, object> create)
        => (node => plain.read(node["value"] ?? node) is T own ? create(own, node["key"]?.text) : null,
            $"{plain.form}, or {{ \"key\": ..., \"value\": ... }}");

    private static float[]? Numbers(DataNode node, int count)
    {
        var numbers = node.items.Select(Number).OfType<float>().ToArray();
        // OfType has dropped the entries that Number refused, so both counts matter: for count 2,
        // [1, "a", 2] leaves two numbers but has three items, and gives null.
        return numbers.Length == count && node.items.Count == count ? numbers : null;
    }

    private static object? ReadColor(DataNode node)
    {
        // Turns the FormatException of Color.Parse into null, which ReadGradient also relies on.
        try
        {
            return node.kind == Text ? Color.Parse(node.text) : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private static Curve? ReadCurve(DataNode node)
    {
        var keys = node.items.ConvertAll(key => Numbers(key, 2));
        // The test for null must come first, because the comparison indexes into each pair. Equal
        // times fail too: 0, 0.5, 0.5 stops at 0.5 >= 0.5. An empty list gives a curve without
        // keys.
        if (node.kind != List || keys.Contains(null) || keys.Zip(keys.Skip(1)).Any(pair => pair.First![0] >= pair.Second![0])) return null;
        return new Curve([.. keys.Select(key => new Curve.Key(key![0], key[1]))]);
    }

    private static Gradient? ReadGradient(DataNode node)
    {
        // The cast makes the result nullable, so that a bad entry stays recognisable as null. The
        // order of places isn't checked, unlike the times of a curve.
        var keys = node.items.ConvertAll(key => key.items is [var place, var color] && Number(place) is { } at && ReadColor(color) is Color found
            ? new Gradient.Key(at, found) : (Gradient.Key?)null);
        return node.kind == List && !keys.Contains(null) ? new Gradient([.. keys.Select(key => key!.Value)]) : null;
    }
}
