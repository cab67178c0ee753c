using System.Text;

namespace KX;

/// <summary>
/// Saves so that a crash at any moment leaves either the state before the save or the one after it. New files are
/// written beside those that count, under a lock. Once the lock is gone the save counts: whoever comes next, if need be
/// at the next start, moves the new files to their place.
/// </summary>
public sealed class PreferenceFiles(IFileLayer files)
{
    private const string Manifest = "Manifest.data";
    private const string ManifestTemp = "Manifest_tmp.data";
    private const string ManifestDamaged = "Manifest_damaged.data";
    private const string Lock = "manifest_lock";
    private const string Data = "Data";
    private const string DataTemp = "DataTemp";

    private bool isSaveWaiting
        => !files.Exists(Lock) && files.Exists(ManifestTemp) && PreferenceManifest.IsWhole(ReadText(ManifestTemp));

    /// <summary>The damaged one serves until a save has replaced it.</summary>
    private string currentManifest => isSaveWaiting ? ManifestTemp : files.Exists(Manifest) ? Manifest : ManifestDamaged;

    /// <summary>The form of the last save; 0 if there is none, or it doesn't say so.</summary>
    public int form => files.Exists(currentManifest) ? PreferenceManifest.ReadForm(ReadText(currentManifest)) : 0;

    public static string PathOf(string name) => $"{Data}/{name}.data";

    public void Write(IReadOnlyCollection<KeyValuePair<string, Preference>> all, IEnumerable<string> changed)
    {
        Settle();
        files.Write(Lock, []);
        var texts = all.Where(entry => entry.Value is { type: PreferenceType.Text, value: not null }).IntersectBy(changed, entry => entry.Key);
        foreach (var (key, (_, text)) in texts) WriteText(TempPathOf(PreferenceManifest.NameOf(key)), text!);
        WriteText(ManifestTemp, PreferenceManifest.Write(all));
        files.Delete(Lock);
        Settle();
        // the manifest before this one can have been damaged, and not known of them
        foreach (var key in changed.Except(all.Select(entry => entry.Key))) files.Delete(PathOf(PreferenceManifest.NameOf(key)));
    }

    /// <summary>Finishes a save that counts already, and clears away what is left of any other.</summary>
    public void Settle()
    {
        if (isSaveWaiting) MoveToPlace();
        else ClearAway();
        if (!files.Exists(currentManifest)) files.Write(Manifest, []);
    }

    public IEnumerable<(string key, string type, string value)> ReadManifest()
        => PreferenceManifest.Read(ReadText(currentManifest));

    /// <summary>All texts that are there, whether or not the manifest names them. None while a save waits, which may have deleted some.</summary>
    public IEnumerable<string> FindNames() => isSaveWaiting ? [] : files.List(Data).Select(path => Path.GetFileNameWithoutExtension(path));

    public void DeleteData(string name) => files.Delete(PathOf(name));

    public bool HasData(string name) => files.Exists(CurrentPathOf(name));

    public string ReadData(string name) => ReadText(CurrentPathOf(name));

    /// <summary>Keeps a damaged manifest before a save replaces it: under another name it can still be repaired, and its files stay.</summary>
    public void KeepDamagedManifest()
    {
        if (files.Exists(Manifest)) files.Move(Manifest, ManifestDamaged);
    }

    private static string TempPathOf(string name) => $"{DataTemp}/{name}.data";

    /// <summary>A save that could not be moved to its place counts all the same.</summary>
    private string CurrentPathOf(string name) => files.Exists(TempPathOf(name)) && isSaveWaiting ? TempPathOf(name) : PathOf(name);

    /// <summary>The lock goes last, so that it is done again if this is cut off too.</summary>
    private void ClearAway()
    {
        files.Delete(ManifestTemp);
        foreach (var path in files.List(DataTemp)) files.Delete(path);
        files.Delete(Lock);
    }

    /// <summary>Done again from the start if it is cut off: the new manifest takes its place last.</summary>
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
