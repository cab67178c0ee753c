using System.Collections;
using System.Globalization;
using VL2.Database;
using VL2.MapEditor.Record;

namespace Tools.Packs;

/// <summary>
/// Changes random parts of a map but keeps its format valid, as an attacker who knows the format would. This tests how the game handles values that
/// nobody has thought of.
/// </summary>
internal sealed class MapFuzzer(Random random)
{
    private const int MaxChanges = 4, MaxRepeated = 10;
    private const double GoesDeeper = 0.85;

    private static readonly double[] numbers = [0, -1, 1, 0.001, 0.1, 3, 30, 300, 3000, 29_999, -29_999];

    /// <param name="map">The map to change. Must not be shared with other code.</param>
    /// <returns>The text of the changed map.</returns>
    public string Apply(MapHeader map)
    {
        var data = MatchRecords.Load(map);
        map.mapData = () => data;
        RecordNode[] all = [.. RecordNode.GetAll(map, data)];
        var place = random.Next(3) == 0 ? Pick(all) : all[0];
        while (place.isGroup && random.NextDouble() < GoesDeeper && place.GetParts().ToArray() is { Length: > 0 } parts) place = Pick(parts);
        Change(place);
        return RecordWriter.Write(map);
    }

    /// <summary>Changes a part. Several of its values can change at once, because many values only have an effect together.</summary>
    private void Change(RecordNode part)
    {
        if (part.value is IList { Count: > 0 } list && random.Next(2) == 0) Repeat(part, list);
        else if (part.isGroup && part.value is not IList && part.GetParts().ToArray() is { Length: > 0 } parts)
            for (var i = random.Next(MaxChanges); i >= 0; i--) Change(Pick(parts));
        else if (part.value is DataAsset record && random.Next(2) == 0) ChangeOwn(part, record);
        else part.Set(Invent(part));
    }

    private void Repeat(RecordNode part, IList list)
    {
        if (list[random.Next(list.Count)] is not { } item) return;
        for (var i = 1 << random.Next(MaxRepeated); i > 0; i--) part.AddItem(item);
    }

    /// <summary>Replaces a reference to a record of the game by a changed copy of it.</summary>
    private void ChangeOwn(RecordNode part, DataAsset record)
    {
        var own = DataAsset.Instantiate(record);
        own.name = "";
        part.Set(own);
        Change(part);
    }

    private object? Invent(RecordNode part)
    {
        if (part.type == typeof(bool)) return true;
        if (part.type == typeof(string)) return new string('a', random.Next(100));
        if (part.type.IsPrimitive) return InventNumber(part.type);
        if (part.type == typeof(KX.Vector2)) return new KX.Vector2((float)Pick(numbers), (float)Pick(numbers));
        if (FieldChoice.FindAll(part) is { Length: > 0 } choices) return Pick(choices).make();
        if (part.value is IList) return FieldChoice.MakeItem(part.type);
        return part.value;
    }

    /// <summary>Returns one of the <see cref="numbers"/>, chosen at random; 0 if the type can't hold it.</summary>
    private object InventNumber(Type type)
    {
        try
        {
            return Convert.ChangeType(Pick(numbers), type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            return Activator.CreateInstance(type)!;
        }
    }

    private T Pick<T>(T[] from) => from[random.Next(from.Length)];
}
