namespace KX;

/// <summary>The few things that saving needs from a disk. Paths are relative, with "/" between their parts.</summary>
public interface IFileLayer
{
    bool Exists(string path);

    byte[] Read(string path);

    /// <summary>Has reached the disk when it returns. Cut off, it leaves a part.</summary>
    void Write(string path, byte[] content);

    /// <summary>Replaces what is there, in one step.</summary>
    void Move(string from, string to);

    /// <summary>A missing file is no error.</summary>
    void Delete(string path);

    IEnumerable<string> List(string folder);
}
