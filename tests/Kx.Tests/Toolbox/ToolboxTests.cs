/*
 * Checks small helpers that have little to do with each other, from time, links and hashes to type
 * names, text arrays, bits, object ids and the garbage collector. Each test stands alone and
 * shares no fields; the nested classes only provide a type hierarchy and an object that can be
 * destroyed.
 */
using KX;
using KX.Engine;

namespace Kx.Tests.Toolbox;

public class ToolboxTests
{
    /// <summary>
    /// Halves go to the even second: 1.5 and 2.5 both give 2. Times before 1970 are negative.
    /// </summary>
    [Theory]
    [InlineData(1500, 2)]
    [InlineData(2500, 2)]
    [InlineData(-1000, -1)]
    public void UnixTimeCountsSecondsToTheNearest(long milliseconds, long expected)
        => Assert.Equal(expected, DateUtilities.ToUnixTime(DateUtilities.FromUnixTimeMillis(milliseconds)));

    /// <summary>
    /// The protocol must stand at the very start and in lower case; null counts as no link.
    /// </summary>
    [Theory]
    [InlineData("https://example.com", true)]
    [InlineData("http://example.com", true)]
    [InlineData("shop/http:", false)]
    [InlineData("HTTP://example.com", false)]
    [InlineData(null, false)]
    public void WebLinksBeginWithTheirProtocol(string? url, bool expected) => Assert.Equal(expected, Utilities.IsWebLink(url));

    /// <summary>
    /// The hash is multiplied by 31 before each character is added, so "ab" gives 97 * 31 + 98 =
    /// 3105.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("a", 97)]
    [InlineData("ab", 97 * 31 + 98)]
    public void TextHashesNeverChange(string text, uint expected) => Assert.Equal(expected, Utilities.GetHash(text));

    /// <summary>
    /// The second number is -1, which has all bits set, so joining the two with a bitwise OR would
    /// give equal hashes.
    /// </summary>
    [Fact]
    public void BothNumbersOfAPairCountInItsHash() => Assert.NotEqual(Utilities.GetHash(1, -1), Utilities.GetHash(2, -1));

    /// <summary>
    /// An array of objects is written as a params parameter, and a nested type gets a dot where
    /// reflection writes a plus sign.
    /// </summary>
    [Theory]
    [InlineData(typeof(Dictionary<string, int[]>), "System.Collections.Generic.Dictionary<System.String, System.Int32[]>")]
    [InlineData(typeof(object[]), "params object[]")]
    [InlineData(typeof(Ease.Type), "KX.Ease.Type")]
    public void ParameterTypesReadLikeCode(Type type, string expected) => Assert.Equal(expected, Utilities.FormatParameter(type));

    [Fact]
    public void TextArraysGrowAsNeededAndEndWithTheirLastText()
    {
        // Empty and null texts are cut from the end only; the gap between "a" and "b" keeps its
        // place.
        Assert.Equal("a||b", Joined(Utilities.ClampArray(["a", "", "b", null, ""])));
        // Setting index 4 makes the two texts grow to five, with nothing at 2 and 3. An empty text
        // at index 4 instead leaves no trace, and even the empty one already there is cut.
        Assert.Equal("a|b|||c", Joined(Utilities.ClampArraySet(["a", "b"], 4, "c")));
        Assert.Equal("a", Joined(Utilities.ClampArraySet(["a", ""], 4, "")));
        Assert.Equal("", Utilities.ClampArrayGet(["a"], 1));

        // Join writes null as nothing, so null and empty places look alike here.
        static string Joined(string?[] texts) => string.Join('|', texts);
    }

    [Fact]
    public void PointsOnAnArcRunClockwiseFromTheTop()
    {
        // A quarter of 360 degrees, clockwise from the top, ends on the right at the radius of 10;
        // the last argument turns the direction round.
        Assert.True(new Vector2(10, 0) == Utilities.ArrangeRadial(0.25f, 360, 10, false));
        Assert.True(new Vector2(-10, 0) == Utilities.ArrangeRadial(0.25f, 360, 10, true));
    }

    [Fact]
    public void SetBitsAreCounted()
    {
        Assert.Equal(3, ((byte)0b1011).CountBits());
        Assert.Equal(64, (-1L).CountBits());
    }

    /// <summary>
    /// A type is not its own base type. For a class object does not count, but for an interface it
    /// does.
    /// </summary>
    [Theory]
    [InlineData(typeof(Derived), typeof(Derived), false)]
    [InlineData(typeof(Derived), typeof(Base), true)]
    [InlineData(typeof(Derived), typeof(IDisposable), true)]
    [InlineData(typeof(Base), typeof(object), false)]
    [InlineData(typeof(IDisposable), typeof(object), true)]
    public void BaseTypesAreClassesAndInterfacesButNotObject(Type type, Type candidate, bool expected)
        => Assert.Equal(expected, type.HasBaseType(candidate));

    [Fact]
    public void ADestroyedObjectHasNoId()
    {
        var thing = new Thing();
        Assert.Equal(thing.InstanceId, thing.GetID());
        thing.Destroy();
        Assert.Equal(0, thing.GetID());
        // Called as a plain static method because a bare null has no type to extend.
        Assert.Equal(0, ObjectExt.GetID(null));
    }

    [Fact]
    public void TheCollectorStaysAwayUntilItIsEnabledAgain()
    {
        // Both switches are used twice in a row, since a repeated call must not fail.
        GCTools.DisableGC();
        GCTools.DisableGC();
        var before = GC.CollectionCount(0);
        // Arrays of 20,000 bytes stay below the size for large objects and so fill generation 0,
        // whose count is compared. KeepAlive stops the allocation from being optimized away.
        for (var i = 0; i < 1000; i++) GC.KeepAlive(new byte[20_000]);
        Assert.Equal(before, GC.CollectionCount(0));
        GCTools.EnableGC();
        GCTools.EnableGC();
    }

    private class Base : IDisposable
    {
        public void Dispose() { }
    }

    private class Derived : Base;

    private class Thing : EngineObject
    {
        public void Destroy() => IsDestroyed = true;
    }
}
