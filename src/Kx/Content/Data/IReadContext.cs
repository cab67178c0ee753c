namespace KX.Content.Data;

/// <summary>What <see cref="ObjectReader"/> needs from its caller.</summary>
public interface IReadContext
{
    /// <summary>Reads special values, such as references to shared records. Returns false to leave the value to the reader.</summary>
    bool TryRead(DataNode node, Type type, string path, out object? value);

    /// <summary>Handles a member that isn't a field of the object. Returns false to let the reader report the member as unknown.</summary>
    bool TryFill(object target, string name, DataNode node, string path) => false;

    /// <summary>
    /// Returns the classes with this name, in any namespace, that data files can use. The reader picks the one that fits the expected type.
    /// </summary>
    IEnumerable<Type> FindClasses(string name);

    /// <summary>Called for every value read, with its node.</summary>
    void OnRead(object value, DataNode node);

    void Report(DataError error);
}
