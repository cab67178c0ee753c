/*
 * Checks SimpleDictionary, which finds entries by key and also keeps them in order, so that they
 * have an index. Calls go through the class itself and through the non-generic interfaces, whose
 * arguments are plain objects. xUnit creates the test class anew for each test, so each one starts
 * with "one", "two", "three" at index 0 to 2, whatever another test has removed.
 */
using System.Collections;
using KX;

namespace Kx.Tests;

public class SimpleDictionaryTests
{
    private readonly SimpleDictionary<string, int> numbers = new() { { "one", 1 }, { "two", 2 }, { "three", 3 } };

    [Fact]
    public void EntriesKeepTheOrderInWhichTheirKeysCame()
    {
        // Setting a present key changes the value in its place, and only a new key goes to the
        // end.
        numbers["one"] = 10;
        numbers["four"] = 4;
        Assert.Equal(["one", "two", "three", "four"], numbers.Keys);
        Assert.Equal([10, 2, 3, 4], numbers.Values);

        Assert.True(numbers.Remove("two"));
        Assert.False(numbers.Remove("two"));
        // The removal of "two" closed the gap, so "three" moved from index 2 to 1.
        Assert.Equal(new("three", 3), numbers.GetAt(1));
        Assert.Equal(3, numbers.Count);
    }

    [Fact]
    public void MisuseIsAnErrorAndChangesNothing()
    {
        Assert.Equal("Duplicate objects in argument.", Assert.Throws<ArgumentException>(() => numbers.Add("two", 5)).Message);
        Assert.Equal("Value does not fall within the expected range.",
            Assert.Throws<ArgumentException>(() => numbers["five"]).Message);
        Assert.Throws<ArgumentOutOfRangeException>(() => numbers.RemoveAt(3));
        // The cast to int has to fail before the key is added, or the values compared below would
        // include a fourth.
        Assert.Throws<InvalidCastException>(() => ((IDictionary)numbers)["six"] = "text");
        Assert.Equal([1, 2, 3], numbers.Values);
    }

    [Fact]
    public void AbsentKeysAndOtherValuesAreNotFound()
    {
        Assert.False(numbers.TryGetValue("five", out var value));
        Assert.Equal(0, value);
        Assert.Equal(-1, numbers.IndexOf("five"));
        Assert.Equal(1, numbers.IndexOf(new KeyValuePair<string, int>("two", 2)));
        Assert.DoesNotContain(new KeyValuePair<string, int>("two", 3), numbers);
        Assert.False(numbers.Remove(new KeyValuePair<string, int>("two", 3)));
    }

    [Fact]
    public void AComparerDecidesWhichKeysAreEqual()
    {
        var relaxed = new SimpleDictionary<string, int>(8, StringComparer.OrdinalIgnoreCase) { { "One", 1 } };
        Assert.Equal(1, relaxed["ONE"]);
        Assert.Throws<ArgumentException>(() => relaxed.Add("one", 2));
    }

    [Fact]
    public void RemoveAllAsksAboutEachEntryFromTheLast()
    {
        var asked = new List<string>();
        // Going from the last entry to the first, a removal shifts only entries that have already
        // been asked about, so none is missed.
        numbers.RemoveAll(pair =>
        {
            asked.Add(pair.Key);
            return pair.Value != 2;
        });
        Assert.Equal(["three", "two", "one"], asked);
        Assert.Equal(["two"], numbers.Keys);
    }

    [Fact]
    public void AWalkSeesEntriesThatAreAppendedAndSkipsTheOneThatFillsAGap()
    {
        var visited = new List<string>();
        // At index 0, removing "one" moves "two" to 0 and "three" to 1, and "four" is appended at
        // 2. The walk goes on with index 1, so it never sees "two".
        foreach (var (key, _) in numbers)
        {
            visited.Add(key);
            if (key != "one") continue;
            numbers.Remove("one");
            numbers.Add("four", 4);
        }
        Assert.Equal(["one", "three", "four"], visited);
    }

    /// <summary>
    /// Three entries have to fit behind the start: 5 - 2 leaves room for 3, but 4 - 2 only for 2. A
    /// start outside the array is a different error.
    /// </summary>
    [Theory]
    [InlineData(3, 0, null)]
    [InlineData(5, 2, null)]
    [InlineData(4, 2, typeof(ArgumentException))]
    [InlineData(3, 4, typeof(ArgumentOutOfRangeException))]
    [InlineData(3, -1, typeof(ArgumentOutOfRangeException))]
    public void CopyToChecksTheRoom(int length, int from, Type? error)
    {
        var pairs = new KeyValuePair<string, int>[length];
        var entries = new object[length];
        // Types are compared exactly, because ArgumentOutOfRangeException is also an
        // ArgumentException and would otherwise pass for it.
        Assert.Equal(error, Record.Exception(() => numbers.CopyTo(pairs, from))?.GetType());
        Assert.Equal(error, Record.Exception(() => ((ICollection)numbers).CopyTo(entries, from))?.GetType());
        if (error != null) return;
        Assert.Equal(numbers, pairs[from..]);
        Assert.Equal(numbers.Cast<object>(), entries[from..]);
    }

    [Fact]
    public void GetOrCreateValueMakesAValueOnlyOnce()
    {
        var lists = new SimpleDictionary<int, List<int>>();
        Assert.Same(lists.GetOrCreateValue(7), lists[7]);
        Assert.Same(lists.GetOrCreateValue(7), lists[7]);

        var hashed = new Dictionary<int, List<int>>();
        Assert.Same(hashed.GetOrCreateValue(7), hashed[7]);
        Assert.Same(hashed.GetOrCreateValue(7), hashed[7]);
    }

    [Fact]
    public void ASequenceWithARepeatedKeyMakesNoDictionary()
    {
        string[] words = ["apple", "beech", "cedar"];
        Assert.Equal(["a", "b", "c"], words.ToSimpleDictionary(word => word[..1], word => word.Length).Keys);
        // All three words have five letters, so the second one already repeats the key 5.
        Assert.Throws<ArgumentException>(() => words.ToSimpleDictionary(word => word.Length, word => word));
    }
}
