/*
 * Fills the store's entries from the manifest while the store is constructed, and later finds
 * texts that the manifest didn't yield. Load passes each manifest entry to Take, which reads,
 * converts or keeps it. The names of files left without an entry go to lostTexts, where TryFind
 * looks when a requested key has no entry. A text whose file can't be read stays as an entry with
 * a null value, and Get tries to read it again.
 */
using KX.Engine;

namespace KX;

// Loads the preferences. Damaged files don't keep the game from starting.
public sealed partial class PreferenceStore
{
    private void Load()
    {
        var form = 0;
        Try(() => form = files.form, "The format of the preferences could not be read");
        // Must come before Recover, which moves and deletes files. It stands outside Try so that
        // the exception leaves the constructor. If the version couldn't be read, form is still 0
        // and loading goes on.
        if (form > PreferenceManifest.Form) throw new NewerFormatException("the preferences");
        Try(files.Recover, "The last save could not be completed");
        // The manifest is read lazily, so entries taken before an error stay. The flag makes the
        // next save rename the damaged manifest first.
        isManifestDamaged = !Try(TakeAll, "The manifest could only be read in part");
        Try(() => lostTexts.UnionWith(files.FindNames()), "The list of text files could not be read");
        lostTexts.ExceptWith(entries.Keys.Select(PreferenceManifest.NameOf));
        Log.Info($"[PP] LoadManifest done. Strings count: {Count(PreferenceType.Text)}, Ints count: {Count(PreferenceType.Int)}, "
            + $"Floats count: {Count(PreferenceType.Float)}, Bools count: {Count(PreferenceType.Bool)}");
    }

    private static bool Try(Action step, string failure)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"[PP] {failure}", error);
            return false;
        }
    }

    private int Count(string type) => entries.Values.Count(entry => entry.type == type);

    private void TakeAll()
    {
        foreach (var (key, type, value) in files.ReadManifest()) Take(key, type, value);
    }

    private void Take(string key, string type, string value)
    {
        // The first entry of a key wins.
        if (entries.ContainsKey(key)) Log.Error($"[PP] Duplicate key {key} found in PP:Manifest.data");
        else if (type == PreferenceType.Text) TakeText(key, value);
        else if (type == PreferenceType.InlineText) Set(key, new(PreferenceType.Text, PreferenceManifest.Decode(value)));
        else if (type == PreferenceType.Bool && bool.TryParse(value, out var flag)) Set(key, new(PreferenceType.Int, flag ? "1" : "0"));
        else TakeAsItIs(key, type, value);
    }

    private void TakeText(string key, string name)
    {
        if (!files.HasData(name))
        {
            Log.Warning($"[PP] {key} (SF) not loaded because file {PreferenceFiles.PathOf(name)} doesn't exist");
            return;
        }
        // The value may be null here. A save then still lists the key but writes no file for it.
        entries[key] = new(PreferenceType.Text, ReadData(key, name));
        if (name != PreferenceManifest.NameOf(key)) MarkChanged(key); // the next save stores it under the usual file name of its key
    }

    private bool TryFind(string key, out Preference entry)
    {
        if (entries.TryGetValue(key, out entry)) return true;
        if (lostTexts.Count == 0) return false; // nearly always
        var name = PreferenceManifest.NameOf(key);
        // Removing the name first means that each lost file is tried only once.
        if (!lostTexts.Remove(name)) return false;
        TakeText(key, name);
        MarkChanged(key); // so that the next save lists the text in the manifest
        return entries.TryGetValue(key, out entry);
    }

    private string? ReadAgain(string key)
    {
        var text = ReadData(key, PreferenceManifest.NameOf(key));
        // Not marked as changed, because the text came from its file.
        entries[key] = new(PreferenceType.Text, text);
        return text;
    }

    /// <summary>Returns null if the file can't be read now, for example because another program holds it.</summary>
    private string? ReadData(string key, string name)
    {
        try
        {
            var text = files.ReadData(name);
            Trace($"{key} (SF) loaded from {name}, length: {text.Length}");
            return text;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[PP] {key} could not be read", error);
            return null;
        }
    }

    /// <summary>Keeps the value even if it can't be parsed.</summary>
    private void TakeAsItIs(string key, string type, string value)
    {
        entries[key] = new(type, value);
        if (type == PreferenceType.Bool) Log.Error($"[PP] Failed to parse bool: {value}");
        if (type == PreferenceType.Float && !PreferenceType.TryParse(value, out float _)) Log.Error($"[PP] Failed to parse float: {value}");
        if (type == PreferenceType.Int && !PreferenceType.TryParse(value, out int _)) Log.Error($"[PP] Failed to parse integer: {value}");
    }
}
