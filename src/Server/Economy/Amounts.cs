using System.Collections;
using Server.People;

namespace Server.Economy;

/// <summary>So much of some kinds of things.</summary>
public abstract class Amounts<T> : Row, IKinds, IEnumerable<T> where T : Belonging
{
    private readonly List<T> all = [];

    Type IKinds.root => typeof(T);

    /// <summary>Nothing of a kind is no part of it: whoever shows all parts would leave a place for it.</summary>
    public void Add(T some)
    {
        if (some.count > 0) all.Add(some);
    }

    public int CountOf<TKind>() where TKind : T => all.OfType<TKind>().Sum(some => some.count);

    public IEnumerator<T> GetEnumerator() => all.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    Type IKinds.GetForm(Type kind) => kind;

    void IKinds.Add(Type kind, object value) => Add((T)value);
}
