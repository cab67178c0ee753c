namespace KX.Content.Data;

/// <summary>What <see cref="ObjectReader"/> asks of those whose data it reads.</summary>
public interface IDataSource
{
    /// <summary>Reads what isn't a plain value or object, such as a record that others share. False leaves it to the reader.</summary>
    bool TryRead(DataNode node, Type type, string place, out object? value);

    /// <summary>Takes what a file says of something that is no field of the object. False if it knows no better than the reader.</summary>
    bool TryFill(object target, string name, DataNode node, string place) => false;

    /// <summary>All classes of a name. The reader takes the one that fits in the place where a file names it.</summary>
    IEnumerable<Type> FindClasses(string name);

    /// <summary>Called for every value with the place where it stands.</summary>
    void OnRead(object value, DataNode node);

    void Report(DataFault fault);
}
