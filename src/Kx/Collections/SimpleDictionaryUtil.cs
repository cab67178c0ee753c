namespace KX;

public static class SimpleDictionaryUtil
{
    /// <summary>Builds a dictionary in the order of the source; a repeated key is an error.</summary>
    public static SimpleDictionary<K, V> ToSimpleDictionary<T, K, V>(
        this IEnumerable<T> src, Func<T, K> keySelector, Func<T, V> valueSelector) where K : notnull
    {
        var dictionary = new SimpleDictionary<K, V>();
        foreach (var element in src) dictionary.Add(keySelector(element), valueSelector(element));
        return dictionary;
    }
}
