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
    private void Change(RecordNode node)
    {
        if (node.value is IList { Count: > 0 } list && random.Next(2) == 0) Repeat(node, list);
        else if (node.isGroup && node.value is not IList && node.GetParts().ToArray() is { Length: > 0 } parts)
            for (var i = random.Next(MaxChanges); i >= 0; i--) Change(Pick(parts));
        else if (node.value is DataAsset record && random.Next(2) == 0) ChangeOwn(node, record);
        else node.Set(Invent(node));
    }

    private void Repeat(RecordNode node, IList list)
    {
        if (list[random.Next(list.Count)] is not { } item) return;
        for (var i = 1 << random.Next(MaxRepeated); i > 0; i--) node.AddItem(item);
    }

    /// <summary>Replaces a reference to a record of the game by a changed copy of it.</summary>
    private void ChangeOwn(RecordNode node, DataAsset record)
    {
        var own = DataAsset.Instantiate(record);
        own.name = "";
        node.Set(own);
        Change(node);
    }

    private object? Invent(RecordNode node)
    {
        if (node.type == typeof(bool)) return true;
        if (node.type == typeof(string)) return new string('a', random.Next(100));
        if (node.type.IsPrimitive) return InventNumber(node.type);
        if (node.type == typeof(KX.Vector2)) return new KX.Vector2((float)Pick(numbers), (float)Pick(numbers));
        if (FieldChoice.FindAll(node) is { Length: > 0 } choices) return Pick(choices).make();
        if (node.value is IList) return FieldChoice.MakeItem(node.type);
        return node.value;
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
