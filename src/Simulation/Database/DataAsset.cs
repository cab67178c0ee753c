using KX.Engine;

namespace VL2.Database;

/// <summary>A piece of the game's data: read from a file and shared by everybody.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>The path of its file below content/data without the ending, for messages. Parts of a record name their place in it.</summary>
    public string name { get; set; } = "";

    /// <summary>Called when all fields have been read from the file. Records that they refer to may not be loaded yet.</summary>
    public virtual void OnRead() { }

    /// <summary>A copy to change during a match. What it refers to is shared with the original.</summary>
    public static T Instantiate<T>(T original) where T : DataAsset => Copy(original);
}
