using System.Collections;

namespace KX;

public partial class SimpleDictionary<K, V>
{
    public Enumerator GetEnumerator() => new(this);

    IEnumerator<KeyValuePair<K, V>> IEnumerable<KeyValuePair<K, V>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    IDictionaryEnumerator IDictionary.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Walks the entries by index. They may change on the way: what is appended will be visited,
    /// and what moves into the place of a removed entry is passed over.
    /// </summary>
    public struct Enumerator(SimpleDictionary<K, V> dictionary) : IEnumerator<KeyValuePair<K, V>>, IDictionaryEnumerator
    {
        private int index = -1;

        public readonly KeyValuePair<K, V> Current => dictionary.GetAt(index);

        public bool MoveNext() => ++index < dictionary.Count;

        public void Reset() => index = -1;

        public readonly void Dispose() { }

        readonly object IEnumerator.Current => Current;
        readonly object IDictionaryEnumerator.Key => Current.Key;
        readonly object? IDictionaryEnumerator.Value => Current.Value;
        readonly DictionaryEntry IDictionaryEnumerator.Entry => new(Current.Key, Current.Value);
    }
}
