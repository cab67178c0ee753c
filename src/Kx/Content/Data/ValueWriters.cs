/*
 * Turns simple values into data nodes, choosing the form by the runtime type of the object.
 * ObjectWriter calls Write(object) and, on null, goes on to write a list or an object. The private
 * overloads build the parts, and their output must stay readable by ValueReaders.
 */
using System.Globalization;
using KX.Engine;
using static KX.Content.Data.DataNode.Kind;

namespace KX.Content.Data;

/// <summary>Writes simple values, such as numbers and colours, in the forms that <see cref="ObjectReader"/> reads.</summary>
internal static class ValueWriters
{
    /// <summary>Returns null if the object isn't a simple value.</summary>
    public static DataNode? Write(object value) => value switch
    {
        string text => new(Text, text),
        bool isOn => new(Switch, isOn ? "true" : "false"),
        sbyte or byte or int or uint or long or float => Write((IFormattable)value),
        PictureId picture => WriteName(picture.name),
        SoundId sound => WriteName(sound.name),
        LocalizationKey text => WriteName(text.key),
        OverridableInt number => WriteTunable(number.own, number.key),
        OverridableFloat number => WriteTunable(number.own, number.key),
        Vector2 place => WriteList(place.x, place.y),
        Vector3 place => WriteList(place.x, place.y, place.z),
        Vector2Int place => WriteList(place.x, place.y),
        Rect area => WriteList(area.x, area.y, area.width, area.height),
        Color color => Write(color),
        Curve curve => new(curve.keys.Select(key => WriteList(key.time, key.value))),
        Gradient gradient => new(gradient.keys.Select(key => new DataNode([Write(key.time), Write(key.color)]))),
        Enum names => new(Text, names.ToString()),
        _ => null,
    };

    /// <summary>
    /// The invariant culture keeps the decimal point, as Number in ValueReaders expects: 0.5 never
    /// becomes "0,5".
    /// </summary>
    private static DataNode Write(IFormattable number) => new(Number, number.ToString(null, CultureInfo.InvariantCulture));

    /// <summary>
    /// Relies on Color.ToString giving text that Color.Parse accepts.
    /// </summary>
    private static DataNode Write(Color color) => new(Text, color.ToString());

    private static DataNode WriteList(params float[] numbers) => new(numbers.Select(number => Write(number)));

    /// <summary>
    /// Keeps a missing name apart from an empty one, which becomes a text node.
    /// </summary>
    private static DataNode WriteName(string? name) => name == null ? DataNode.nothing : new(Text, name);

    /// <summary>
    /// Takes the number's own value, not the overridden one, so that an override doesn't end up in
    /// the written data. Without a key, 5 stays a plain 5; with key "a" it becomes { "key": "a",
    /// "value": 5 }.
    /// </summary>
    private static DataNode WriteTunable(IFormattable own, string? key)
        => key == null ? Write(own) : new DataNode([("key", new(Text, key)), ("value", Write(own))]);
}
