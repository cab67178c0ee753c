using KX.Content.Data;

namespace Kx.Tests.Content;

public class ObjectReaderTests
{
    /// <summary>Usually, classes with the same name are in different folders. Here, they are in different classes.</summary>
    [Theory]
    [InlineData(typeof(Toys.Ball), typeof(Toys.Ball), null)]
    [InlineData(typeof(Toy), null,
        "\"Ball\" can mean Kx.Tests.Content.ObjectReaderTests+Toys+Ball or Kx.Tests.Content.ObjectReaderTests+Sports+Ball. One of them needs another name")]
    [InlineData(typeof(string), null, "There is no class \"Ball\" among the kinds of String")]
    public void ClassNameIsResolvedOnlyIfUnambiguous(Type place, Type? created, string? error)
    {
        var source = new Source();
        var node = DataFile.Parse("""{ "class": "Ball" }"""u8, "file");
        Assert.Equal(created, new ObjectReader(source).Create(node, place)?.GetType());
        Assert.Equal(error, source.error);
    }

    /// <summary>In records, "like" names another record to take members from, but other objects can have a field with this name.</summary>
    [Fact]
    public void FieldNamedLikeIsReadIfClassHasIt()
    {
        var (source, copy) = (new Source(), new Copy());
        new ObjectReader(source).Fill(copy, DataFile.Parse("""{ "class": "Copy", "like": "ball" }"""u8, "file"), "copy");
        Assert.Equal(("ball", null), (copy.like, source.error));
    }

    /// <summary>People who want no cards at all can write null, but code that goes through the list doesn't expect null.</summary>
    [Fact]
    public void NullIsReadAsEmptyArrayNullOrZero()
    {
        var (source, bag) = (new Source(), new Bag());
        new ObjectReader(source).Fill(bag, DataFile.Parse("""{ "cards": null, "owner": null, "weight": null }"""u8, "file"), "bag");
        Assert.Equal((0, null, 0, null), (bag.cards.Length, bag.owner, bag.weight, source.error));
    }

    private sealed class Bag
    {
        public string[] cards = [];
        public string? owner = "Marshal";
        public int weight = 5;
    }

    private sealed class Copy
    {
        public string like = "";
    }

    private abstract class Toy;

    private static class Toys
    {
        public sealed class Ball : Toy;
    }

    private static class Sports
    {
        public sealed class Ball : Toy;
    }

    private sealed class Source : IReadContext
    {
        public string? error { get; private set; }

        public IEnumerable<Type> FindClasses(string name) => [typeof(Toys.Ball), typeof(Sports.Ball)];

        public void Report(DataError error) => this.error = error.message;

        public void OnRead(object value, DataNode node) { }

        public bool TryRead(DataNode node, Type type, string path, out object? value)
        {
            value = null;
            return false;
        }
    }
}
