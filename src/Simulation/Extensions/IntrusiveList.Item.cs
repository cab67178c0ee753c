namespace VL2.Extensions;

public partial class IntrusiveList<T>
{
    /// <summary>The base of everything that can be in a list: it carries its own links.</summary>
    public abstract class Item : ValuesBase
    {
        public T? next;
        public T? prev;

        /// <summary>The list the item is in.</summary>
        public IntrusiveList<T>? root;

        /// <summary>Leaves the list the item is in, if any.</summary>
        public void Detach() => root?.Remove(this);
    }
}
