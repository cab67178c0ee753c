using System.Text;

namespace KX;

/// <summary>
/// Saves atomically: a crash at any moment leaves either the old state or the new one. New files are first written beside the old ones, while a lock
/// file exists. Deleting the lock commits the save. After that the new files are moved into place, if need be at the next start.
/// </summary>
public sealed class PreferenceFiles(IFileSystem files)
{
    private const string Manifest = "Manifest.data";
    private const string ManifestTemp = "Manifest_tmp.data";
    private const string ManifestDamaged = "Manifest_damaged.data";
    private const string Lock = "manifest_lock";
    private const string Data = "Data";
    private const string DataTemp = "DataTemp";

    private bool isSaveWaiting => !files.Exists(Lock) && files.Exists(ManifestTemp) && PreferenceManifest.IsComplete(ReadText(ManifestTemp));

    /// <summary>The path of the manifest to read. A damaged manifest that was renamed is read only if there is no other.</summary>
    private string currentManifest => isSaveWaiting ? ManifestTemp : files.Exists(Manifest) ? Manifest : ManifestDamaged;

    /// <summary>The format version of the last save; 0 if there is no save, or it has no version.</summary>
    public int form => files.Exists(currentManifest) ? PreferenceManifest.ReadFormatVersion(ReadText(currentManifest)) : 0;

    public static string PathOf(string name) => $"{Data}/{name}.data";

    public void Write(IReadOnlyCollection<KeyValuePair<string, Preference>> all, IEnumerable<string> changed)
    {
        Recover();
        files.Write(Lock, []);
        var texts = all.Where(entry => entry.Value is { type: PreferenceType.Text, value: not null }).IntersectBy(changed, entry => entry.Key);
        foreach (var (key, (_, text)) in texts) WriteText(TempPathOf(PreferenceManifest.NameOf(key)), text!);
        WriteText(ManifestTemp, PreferenceManifest.Write(all));
        files.Delete(Lock);
        Recover();
        // the previous manifest may have been damaged, and may not have listed the files of these deleted keys
        foreach (var key in changed.Except(all.Select(entry => entry.Key))) files.Delete(PathOf(PreferenceManifest.NameOf(key)));
    }

    /// <summary>Completes a committed save, and deletes the remains of an unfinished one.</summary>
    public void Recover()
    {
        if (isSaveWaiting) MoveToPlace();
        else ClearAway();
        if (!files.Exists(currentManifest)) files.Write(Manifest, []);
    }

    public IEnumerable<(string key, string type, string value)> ReadManifest()
        => PreferenceManifest.Read(ReadText(currentManifest));

    /// <summary>
    /// Returns the names of all text files, even of files that the manifest doesn't list. Returns none if the last save couldn't be moved into place,
    /// because files of deleted texts may still exist then.
    /// </summary>
    public IEnumerable<string> FindNames() => isSaveWaiting ? [] : files.List(Data).Select(path => Path.GetFileNameWithoutExtension(path));

    public void DeleteData(string name) => files.Delete(PathOf(name));

    public bool HasData(string name) => files.Exists(CurrentPathOf(name));

    public string ReadData(string name) => ReadText(CurrentPathOf(name));

    /// <summary>
    /// Renames a damaged manifest, so that the next save doesn't replace it. Otherwise that save could also delete the files of texts that weren't
    /// loaded.
    /// </summary>
    public void KeepDamagedManifest()
    {
        if (files.Exists(Manifest)) files.Move(Manifest, ManifestDamaged);
    }

    private static string TempPathOf(string name) => $"{DataTemp}/{name}.data";

    /// <summary>Returns the path of the latest version of a text. While a committed save isn't in place yet, this can be a temporary file.</summary>
    private string CurrentPathOf(string name) => files.Exists(TempPathOf(name)) && isSaveWaiting ? TempPathOf(name) : PathOf(name);

    /// <summary>Deletes the lock last, because the unfinished save could count as committed without it.</summary>
    private void ClearAway()
    {
        files.Delete(ManifestTemp);
        foreach (var path in files.List(DataTemp)) files.Delete(path);
        files.Delete(Lock);
    }

    /// <summary>Moves the manifest last, so that an interrupted move is repeated from the start.</summary>
    private void MoveToPlace()
    {
        var names = PreferenceManifest.NamesIn(ReadText(ManifestTemp)).ToHashSet();
        foreach (var name in names)
            if (files.Exists(TempPathOf(name))) files.Move(TempPathOf(name), PathOf(name));
        if (files.Exists(Manifest))
            foreach (var name in PreferenceManifest.NamesIn(ReadText(Manifest)))
                if (!names.Contains(name)) files.Delete(PathOf(name));
        files.Move(ManifestTemp, Manifest);
    }

    private string ReadText(string path) => Encoding.UTF8.GetString(files.Read(path));

    private void WriteText(string path, string text) => files.Write(path, Encoding.UTF8.GetBytes(text));
}
