using KX.Engine;

namespace KX;

/// <summary>Holds all preferences in memory. Changes are saved on another thread, which works on a copy of the entries.</summary>
public sealed partial class PreferenceStore
{
    private readonly PreferenceFiles files;
    private readonly Dictionary<string, Preference> entries = [];
    private readonly HashSet<string> keysChanged = [];

    /// <summary>
    /// The names of text files for which no entry was loaded, such as after damage to the manifest. File names are calculated from keys, so a text is
    /// found again when its key is requested.
    /// </summary>
    private readonly HashSet<string> lostTexts = [];

    private Task saving = Task.CompletedTask;

    /// <summary>How many saves in a row have failed.</summary>
    private volatile int failed;
    private bool isManifestDamaged;

    /// <exception cref="NewerFormatException">A newer version of the game has saved the preferences. Nothing is read or changed.</exception>
    public PreferenceStore(IFileSystem layer)
    {
        files = new PreferenceFiles(layer);
        Load();
    }

    public bool hasChanges
    {
        get { lock (keysChanged) return keysChanged.Count > 0; }
    }

    /// <summary>Whether saving fails repeatedly. A single failure can be another program that held a file for a moment.</summary>
    public bool isSaveFailing => failed >= 3;

    public bool Has(string key) => TryFind(key, out _);

    /// <summary>Null when there is no such key, when it holds another type, or when its text can't be read now.</summary>
    public string? Get(string key, string type) => TryFind(key, out var entry) && entry.type == type ? entry.value ?? ReadAgain(key) : null;

    public void Set(string key, Preference entry)
    {
        var isKnown = TryFind(key, out var former);
        if (isKnown && former == entry) return;
        entries[key] = entry;
        MarkChanged(key);
        Trace($"{key} key {(isKnown ? "changed" : "added")}. New length: {entry.value?.Length}");
    }

    public bool Delete(string key)
    {
        if (!TryFind(key, out _)) return false;
        entries.Remove(key);
        MarkChanged(key);
        return true;
    }

    /// <summary>Deletes the entries whose key begins with this text. Lost texts stay, since their keys are unknown.</summary>
    public void DeleteByPrefix(string start)
    {
        foreach (var key in entries.Keys.Where(key => key.StartsWith(start, StringComparison.Ordinal)).ToArray()) Delete(key);
    }

    /// <param name="isKept">Returns true for keys that stay. Lost texts are always deleted, since their keys are unknown.</param>
    public void DeleteAll(Predicate<string>? isKept = null)
    {
        foreach (var name in lostTexts) Try(() => files.DeleteData(name), "A lost text could not be deleted");
        lostTexts.Clear();
        foreach (var key in entries.Keys.ToArray())
            if (isKept?.Invoke(key) != true) Delete(key);
    }

    public void Save()
    {
        if (!saving.IsCompleted || !hasChanges) return;
        Trace("Saving...");
        string[] changed;
        lock (keysChanged)
        {
            changed = [.. keysChanged];
            keysChanged.Clear();
        }
        var all = entries.ToArray();
        saving = Task.Run(() => Write(all, changed));
    }

    public void SaveAndWait()
    {
        saving.Wait();
        Save();
        saving.Wait();
    }

    internal static void Trace(string text)
    {
        if (PlayerPrefs.debugMode) Log.Debug($"[PP] {text}");
    }

    private void Write(KeyValuePair<string, Preference>[] all, string[] changed)
    {
        try
        {
            if (isManifestDamaged) files.KeepDamagedManifest();
            isManifestDamaged = false;
            files.Write(all, changed);
            failed = 0;
            Trace("Saved!");
        }
        catch (Exception error)
        {
            if (failed++ == 0) Log.Error("[PP] Preferences could not be saved. The next saves try again", error); // later saves would log the same
            lock (keysChanged) keysChanged.UnionWith(changed);
        }
    }

    private void MarkChanged(string key)
    {
        lock (keysChanged) keysChanged.Add(key);
    }
}
