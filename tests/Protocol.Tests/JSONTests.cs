using VL2.ServerApi;

namespace Protocol.Tests;

/// <summary>
/// The game and the server share this code, so a mistake in it would go unnoticed between them. Therefore, all texts here are written by hand.
/// </summary>
public sealed class JSONTests
{
    [Fact]
    public void RequestWritesItsRecordTypeLast()
    {
        Assert.Equal("""{"i":-1,"data":null}""", JSON.Serialize(new RequestData<ModelTO>()));
        Assert.Equal("""{"i":-1,"data":{"id":9007199254740993,"$type":"VL2.ServerApi.IdTO"}}""",
            JSON.Serialize(new RequestData<ModelTO>(new IdTO { id = 9007199254740993 })));
        var read = JSON.Deserialize<RequestData<ModelTO>>("""{"data":{"$type":"VL2.ServerApi.IdTO","id":7}}""");
        Assert.Equal(7, Assert.IsType<IdTO>(read!.data).id);
    }

    [Fact]
    public void ValuesOfAllTypesAreWrittenAndReadBack()
    {
        var values = new Values
        {
            fraction = 2,
            tiny = 0.5f,
            huge = 1e20,
            nothing = double.NaN,
            code = ErrorCode.ALREADY_HAVE,
            days = Days.Monday | Days.Friday,
            name = "Zoë \"🦊\"",
            list = [1, 2],
            entries = new() { ["a"] = 1 },
            date = new(2026, 7, 1, 12, 30, 0, DateTimeKind.Utc),
            span = new(1, 2, 3, 4, 500),
            reader = 5,
        };
        const string Text = """
            {"fraction":2.0,"tiny":0.5,"huge":1E+20,"nothing":null,"code":"ALREADY_HAVE","days":"Monday,Friday",
            "name":"Zo\u00EB \u0022\uD83E\uDD8A\u0022","list":[1,2],"ids":null,"entries":{"a":1},"date":"2026-07-01T12:30:00.0000000Z",
            "span":"1.02:03:04.5000000","optional":null,"reader":5}
            """;
        Assert.Equal(Text.ReplaceLineEndings(""), JSON.Serialize(values));
        var read = JSON.Deserialize<Values>(Text)!;
        Assert.Equal(values.name, read.name);
        Assert.Equal((values.huge, values.days, values.date, values.span, 5), (read.huge, read.days, read.date, read.span, read.reader));
        Assert.Equal(1.5, read.nothing);
    }

    [Theory]
    [InlineData("""{"code":"ALREADY_HAVE"}""", ErrorCode.ALREADY_HAVE)]
    [InlineData("""{"code":3}""", ErrorCode.ALREADY_HAVE)]
    [InlineData("""{"code":"3"}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"code":"NO_SUCH_CODE"}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"code":300}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"code":{"a":[1]}}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"Code":3,"other":true}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"list":{},"ids":{},"date":{},"entries":[],"span":"soon"}""", ErrorCode.UNKNOWN)]
    [InlineData("""{"list":[1,"two"],"ids":[3],"optional":"4","fraction":1E999}""", ErrorCode.UNKNOWN)]
    public void InvalidValuesAreSkippedAndTheRestIsRead(string text, ErrorCode code)
    {
        var read = JSON.Deserialize<Values>(text[..^1] + ""","name":"kept"}""")!;
        Assert.Equal((code, "kept"), (read.code, read.name));
        Assert.Equal((null, null, null, null, 0), (read.list, read.ids, read.entries, read.optional, read.fraction));
    }

    [Fact]
    public void NullIsReadOnlyIntoNullableFields()
    {
        var read = JSON.Deserialize<Defaults>("""{"always":null,"maybe":null}""")!;
        Assert.Equal(("always", null), (read.always, read.maybe));
    }

    [Fact]
    public void EnumArraysAcceptNamesAndNumbers()
        => Assert.Equal([ErrorCode.ALREADY_HAVE, ErrorCode.TIMEOUT], JSON.Deserialize<ErrorCode[]>("""[3,"TIMEOUT"]"""));

    [Fact]
    public void AnAnswerCarriesARecordOrAnError()
    {
        var answer = JSON.Deserialize<ResponseData<IdTO>>("""{"error":{"code":96,"text":"who?"},"offers":{"offers":[]}}""")!;
        Assert.True(answer.WithError());
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, answer.error!.code);
        Assert.NotNull(answer.offers);
        Assert.Equal(5, JSON.Deserialize<ResponseData<IdTO>>("""{"data":{"id":5}}""")!.data!.id);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"id":1""")]
    [InlineData("""{"id":1,"id":1}""")]
    [InlineData("""{"other":{"a":1,"\u0061":2}}""")]
    [InlineData("\"\\ud800\"")]
    public void EmptyOrInvalidTextIsReadAsNull(string? text) => Assert.Null(JSON.Deserialize<IdTO>(text));

    [Fact]
    public void ExtremelyDeepOrLongTextIsIgnored()
    {
        Assert.Null(JSON.Deserialize<IdTO>(new string('[', 1_000_000)));
        Assert.Null(JSON.Deserialize<IdTO>($$"""{"id":1,"other":"{{new string('a', 20_000_000)}}"}"""));
        Assert.Equal(0, JSON.Deserialize<IdTO>($$"""{"id":{{new string('9', 1_000_000)}}}""")!.id);
    }

    [Theory]
    [InlineData("System.IO.FileInfo")]
    [InlineData("VL2.ServerApi.IdTO, Protocol")]
    [InlineData("VL2.ServerApi.OfferTO")]
    [InlineData("")]
    public void UnsuitableTypeNamesAreIgnored(string name)
        => Assert.Equal(typeof(ItemTO), JSON.Deserialize<ItemTO>($$"""{"$type":"{{name}}","a":1}""")!.GetType());

    [Fact]
    public void ArrayCanContainDerivedRecords()
    {
        const string Text = """[{"id":1},{"id":2,"sprayPrice":3,"clientId":4,"$type":"VL2.ServerApi.ArtifactItemTO"}]""";
        var items = JSON.Deserialize<ItemTO[]>(Text)!;
        Assert.Equal(4, Assert.IsType<ArtifactItemTO>(items[1]).clientId);
        Assert.Equal(Text, JSON.Serialize(items));
    }

    [Fact]
    public void ObjectReferencedTwiceStaysOneInstance()
    {
        var shared = new IdTO { id = 3 };
        var text = JSON.Serialize(new[] { shared, new(), shared });
        Assert.Equal("""[{"$id":"0","id":3},{"id":0},{"$ref":"0"}]""", text);
        var read = JSON.Deserialize<IdTO[]>(text)!;
        Assert.Same(read[0], read[2]);
        Assert.Null(JSON.Deserialize<ItemTO[]>("""[{"$ref":"0"}]"""));
    }

    /// <summary>
    /// A server can send lists with gaps, endless texts, and values that no game knows. Long texts are cut, but never in the middle of a character.
    /// </summary>
    [Fact]
    public void UntrustedDataIsCleanedWhenItIsRead()
    {
        var name = $"{new string('a', 4999)}🦊";
        var text = $$"""{"name":"{{name}}","ids":[null,{"id":3},5],"list":[{{string.Join(',', Enumerable.Repeat(1, 100_000))}}],"code":7,"days":3}""";
        var read = JSON.DeserializeUntrusted<Values>(text)!;
        Assert.Equal((new string('a', 4999), ErrorCode.UNKNOWN, Days.Monday | Days.Friday), (read.name, read.code, read.days));
        Assert.Equal(3, Assert.Single(read.ids!).id);
        Assert.InRange(read.list!.Length, 1000, 10_000);
        Assert.Equal(name, JSON.Deserialize<Values>(text)!.name);
        Assert.Equal(name, JSON.DeserializeUntrusted<ThingTO>($$"""{"data":"{{name}}"}""")!.data);
    }

    /// <summary>Otherwise, a few characters could become more records than fit into memory, or an endless one.</summary>
    [Fact]
    public void CircularAndExponentialReferencesAreRejected()
    {
        Assert.Null(JSON.Deserialize<Tree>("""{"$id":"0","branches":[{"$ref":"0"}]}""")!.branches);
        var tree = """{"$id":"0"}""";
        for (var i = 0; i < 12; i++)
            tree = $$"""{"$id":"{{i + 1}}","branches":[{{tree}}{{string.Concat(Enumerable.Repeat($$""",{"$ref":"{{i}}"}""", 9))}}]}""";
        Assert.Null(JSON.DeserializeUntrusted<Tree>(tree));
    }

    [Fact]
    public void UnpairedSurrogateBecomesReplacementCharacter()
        => Assert.Equal("a\uFFFD", JSON.Deserialize<Values>(JSON.Serialize(new Values { name = "a\ud83e" }))!.name);

    public sealed class Defaults
    {
        public string always = "always";
        public string? maybe = "maybe";
    }

    public sealed class Tree
    {
        public Tree[]? branches;
    }

    [Flags]
    public enum Days { None, Monday = 1, Friday = 2 }

    public sealed class Values
    {
        public const int Constant = 1;
        public static int common = 1;

        public double fraction;
        public float tiny;
        public double huge;
        public double nothing = 1.5;
        public ErrorCode code = ErrorCode.UNKNOWN;
        public Days days;
        public string? name;
        public int[]? list;
        public IdTO[]? ids;
        public Dictionary<string, int>? entries;
        public DateTime date;
        public TimeSpan span;
        public int? optional;
        public Action? onChanged;

        public int reader { get; internal set; }
        public int computed => 1;
        internal int secret { get; set; } = 2;
    }
}
