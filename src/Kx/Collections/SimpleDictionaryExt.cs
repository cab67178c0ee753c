namespace KX;

public static class SimpleDictionaryExt
{
    /// <summary>The value of the key; a new one is made and added for a key that has none yet.</summary>
    public static V GetOrCreateValue<K, V>(this SimpleDictionary<K, V> dictionary, K key)
        where K : notnull where V : new()
    {
        if (!dictionary.TryGetValue(key, out var value)) dictionary.Add(key, value = new V());
        return value;
    }
}
