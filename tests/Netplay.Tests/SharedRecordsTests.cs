using System.Collections;
using System.Reflection;
using System.Text.Json.Serialization;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

/// <summary>Tests that all players can build the same match from the records they receive.</summary>
public sealed class SharedRecordsTests
{
    [Theory]
    [InlineData(typeof(Matching.Parameters))]
    [InlineData(typeof(Matching.Result))]
    [InlineData(typeof(BattleResultsTO))]
    [InlineData(typeof(ClockTO))]
    [InlineData(typeof(PingTO))]
    [InlineData(typeof(ProgressData))]
    [InlineData(typeof(SyncFailTO))]
    public void EveryFieldSurvivesSerialization(Type type)
    {
        var record = Fill(type, 1);
        var text = JSON.Serialize(record);
        Assert.Equal(text, JSON.Serialize(JSON.Deserialize(text, type)));
        Assert.DoesNotContain("null", text);
    }

    /// <summary>
    /// A match has at most eight players. Here, each of them has eight of everything that can occur several times, and there must still be some room
    /// left.
    /// </summary>
    [Fact]
    public void AMatchOfEightFitsIntoAMessage()
    {
        var match = (Matching.Result)Fill(typeof(Matching.Result), 8)!;
        Assert.InRange(JSON.Serialize(match).Length, 1000, MessageCodec.LongestMessage * 7 / 8);
    }

    [Fact]
    public void ModeAndWinModeAreSerializedByName()
    {
        var text = JSON.Serialize(new Matching.Result());
        Assert.Contains("\"mode\":\"FFA\",\"winMode\":\"Conquest\"", text);
    }

    /// <summary>Creates a value for a member that differs from its default.</summary>
    private static object? Fill(Type type, int items)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return "Zoë the 2nd, of a castle";
        if (type == typeof(bool)) return true;
        if (type.IsEnum) return Enum.GetValues(type).GetValue(1);
        if (type.IsPrimitive) return Convert.ChangeType(117, type);
        if (type.IsArray)
        {
            var list = Array.CreateInstance(type.GetElementType()!, items);
            for (var i = 0; i < items; i++) ((IList)list)[i] = Fill(type.GetElementType()!, items);
            return list;
        }
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (!field.IsDefined(typeof(JsonIgnoreAttribute))) field.SetValue(record, Fill(field.FieldType, items));
        return record;
    }
}
