namespace KX;

/// <summary>The file operations that saving needs. Paths are relative, with "/" as separator.</summary>
public interface IFileLayer
{
    bool Exists(string path);

    byte[] Read(string path);

    /// <summary>Returns when the file has reached the disk. If interrupted, it leaves an incomplete file.</summary>
    void Write(string path, byte[] content);

    /// <summary>Replaces an existing file in one step.</summary>
    void Move(string from, string to);

    /// <summary>A missing file is no error.</summary>
    void Delete(string path);

    IEnumerable<string> List(string folder);
}
