using System.Reflection;
using System.Text;
using KX.Engine;
using Server.Tests.Battles.Played;
using Server.Tests.Battles.Rooms;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests;

[Collection(nameof(NonParallelTests))]
public sealed class MalformedCallTests
{
    private readonly Random chance = new(1);

    /// <summary>A signed-in client sends wild but valid records, texts with damaged bytes, and noise to all calls.</summary>
    [Fact]
    public async Task NoCallBringsTheServerDown()
    {
        using var store = TestStore.Open();
        using var server = new GameServer(store, records: SeededMatch.records);
        var (attacker, other) = (new Player(server), new Player(server));
        var before = await store.Read(other.id);
        var (errors, answered) = (new HashSet<string>(), new HashSet<string>());
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        Log.Written += OnLog;
        var calls = AllCalls.list;
        for (var i = 0; i < TestLength.Of(20_000); i++)
        {
            var call = calls[chance.Next(calls.Length)];
            var (path, request) = (call.path, call.GetType().GenericTypeArguments[0]);
            var text = JSON.Serialize(new RequestData<ModelTO>((ModelTO?)Make(request, 0)));
            if (chance.Next(3) == 0) text = Damage(text);
            var answer = JSON.Deserialize<ResponseData<ModelTO>>(await server.calls.Answer(new(path, attacker.token), text));
            Assert.NotNull(answer);
            if (answer.error?.code == ErrorCode.INTERNAL_ERROR) errors.Add($"{path} has a fault with {text}");
            if (answer.error == null) answered.Add(path);
            if (answer.error?.code == ErrorCode.NOT_AUTHORIZED) attacker = new Player(server); // the attacker has deleted the account
            Assert.False(answer.error is { text: null or "" });
        }
        Log.Written -= OnLog;
        Assert.True(errors.Count == 0, string.Join("\n\n", errors));
        Assert.True(answered.Count > calls.Length / 2);
        Assert.Equal(before, await store.Read(other.id));
        Assert.True(GC.GetTotalMemory(forceFullCollection: true) - memory < 50_000_000);

        void OnLog(LogLevel level, string text, Exception? error)
        {
            if (error != null && text.Contains("A call failed")) errors.Add($"{text}: {error}");
        }
    }

    /// <summary>The attacker is in a room with others, and sends such messages on the open connection.</summary>
    [Fact]
    public void NoMessageBringsTheServerDown()
    {
        var now = 0L;
        var clock = new SimulatedClock(() => now += 200); // no request is too quick
        using var server = new GameServer(TestStore.Open(), clock, records: SeededMatch.records);
        var (attacker, other) = (new RoomGuest(server, server.matches, "Attacker", () => 0), new RoomGuest(server, server.matches, "Other", () => 0));
        other.Create().SetOpen(true);
        var errors = new HashSet<string>();
        Log.Written += OnLog;
        string[] names = [.. typeof(MessageName).GetFields().Select(field => (string)field.GetRawConstantValue()!)
            .Except([MessageName.Match, MessageName.Connect])];
        (string, Type)[] wishes =
        [
            (MessageName.CustomJoin, typeof(Matching.Parameters)), (MessageName.CustomUpdate, typeof(Matching.CustomUpdate)),
            (MessageName.CustomUpdateHero, typeof(int)), (MessageName.CustomUpdateReady, typeof(bool)),
            (MessageName.InviteSpectator, typeof(SpectatorInviteTO)),
        ];
        for (var i = 0; i < TestLength.Of(20_000); i++)
        {
            if (!attacker.line.isAccepted) attacker.Connect(); // a client that goes too far during a match is disconnected
            if (i % 100 == 0) attacker.Create(); // as the host they may do everything
            else if (i % 100 == 50) attacker.Join("Other");
            var (name, record) = wishes[chance.Next(wishes.Length)];
            if (chance.Next(4) == 0) name = names[chance.Next(names.Length)];
            var text = JSON.Serialize(Make(record, 0));
            if (chance.Next(3) == 0) text = Damage(text);
            attacker.line.Send(new Message(name, text, chance.Next(3) == 0 ? chance.Next(-1, 6) : 0));
            attacker.Listen();
        }
        Log.Written -= OnLog;
        Assert.True(errors.Count == 0, string.Join("\n\n", errors));
        Assert.InRange(attacker.changes, TestLength.Of(200), int.MaxValue); // some of it is valid
        Assert.Equal((other.id, 1), (other.state.gameOwnerId, other.state.connectedPlayers.Count(seat => seat.user.id == other.id)));

        void OnLog(LogLevel level, string text, Exception? error)
        {
            if (error != null) errors.Add($"{text}: {error}");
        }
    }

    private object? Make(Type type, int depth)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return chance.Next(3) == 0 ? null : Make(inner, depth);
        if (type == typeof(string)) return chance.Next(4) switch { 0 => null, 1 => "", 2 => "1", _ => new string('ж', chance.Next(300)) };
        if (type == typeof(bool)) return chance.Next(2) == 0;
        if (type.IsEnum) return Enum.ToObject(type, chance.Next(-1, 50));
        if (type.IsPrimitive) return Convert.ChangeType(MakeNumber(type), type);
        if (depth > 4 || chance.Next(10) == 0) return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, chance.Next(4));
            for (var i = 0; i < array.Length; i++) array.SetValue(Make(type.GetElementType()!, depth + 1), i);
            return array;
        }
        if (type.IsAbstract || type.GetConstructor([]) == null && !type.IsValueType) return null;
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(record, Make(field.FieldType, depth + 1));
        return record;
    }

    private double MakeNumber(Type type)
    {
        var (min, max) = type == typeof(byte) ? (byte.MinValue, byte.MaxValue)
            : type == typeof(short) ? (short.MinValue, short.MaxValue)
            : (int.MinValue, int.MaxValue);
        return chance.Next(4) switch { 0 => min, 1 => max, 2 => chance.Next(4), _ => chance.Next(100) };
    }

    private string Damage(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        for (var i = chance.Next(1, 5); i > 0; i--) bytes[chance.Next(bytes.Length)] = (byte)chance.Next(256);
        return Encoding.UTF8.GetString(bytes, 0, chance.Next(3) == 0 ? chance.Next(bytes.Length) : bytes.Length);
    }
}
