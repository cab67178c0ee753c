namespace KX;

/// <summary>Natural order: compares numbers within texts by their value, so that "item2" comes before "item10".</summary>
public sealed class AlphanumComparatorFast : IComparer<object?>
{
    public int Compare(object? x, object? y)
    {
        if (x is not string first || y is not string second) return 0;
        ReadOnlySpan<char> a = first, b = second;
        while (a.Length > 0 && b.Length > 0)
        {
            var result = CompareChunks(TakeChunk(ref a), TakeChunk(ref b));
            if (result != 0) return result;
        }
        return first.Length - second.Length;
    }

    /// <summary>Takes as many digits, or as many other characters, as there are in a row.</summary>
    private static ReadOnlySpan<char> TakeChunk(ref ReadOnlySpan<char> text)
    {
        var length = 1;
        while (length < text.Length && char.IsAsciiDigit(text[length]) == char.IsAsciiDigit(text[0])) length++;
        var chunk = text[..length];
        text = text[length..];
        return chunk;
    }

    private static int CompareChunks(ReadOnlySpan<char> a, ReadOnlySpan<char> b)
    {
        if (!char.IsAsciiDigit(a[0]) || !char.IsAsciiDigit(b[0])) return a.CompareTo(b, StringComparison.CurrentCulture);
        // Of two numbers without leading zeros the longer is the larger, however many digits there are.
        a = a.TrimStart('0');
        b = b.TrimStart('0');
        return a.Length != b.Length ? a.Length - b.Length : a.SequenceCompareTo(b);
    }
}
