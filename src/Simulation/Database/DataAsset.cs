using KX.Engine;

namespace VL2.Database;

/// <summary>A piece of the game's data, read from a file. Everything that refers to it gets the same object.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>
    /// The name by which other records refer to this one: the path of its file below content/data, without the ending. The name of a part of a record
    /// also says where in the record it is.
    /// </summary>
    public string name { get; set; } = "";

    /// <summary>Called when all fields have been read from the file. Other records that the fields refer to may still be empty.</summary>
    public virtual void OnRead() { }

    /// <summary>A shallow copy, whose fields can be set without changing the original.</summary>
    public static T Instantiate<T>(T original) where T : DataAsset => Copy(original);
}
