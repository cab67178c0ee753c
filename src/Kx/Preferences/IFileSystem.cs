namespace KX;

/// <summary>The file operations that the preferences need. Paths are relative to the folder of the preferences, with "/" as separator.</summary>
public interface IFileSystem
{
    bool Exists(string path);

    byte[] Read(string path);

    /// <summary>Returns when the file has reached the disk. An interrupted call can leave an incomplete file.</summary>
    void Write(string path, byte[] content);

    /// <summary>Replaces an existing file in one step.</summary>
    void Move(string from, string to);

    /// <summary>A missing file is no error.</summary>
    void Delete(string path);

    IEnumerable<string> List(string folder);
}
