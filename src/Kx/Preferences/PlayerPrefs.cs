using System.Collections;
using System.Diagnostics.CodeAnalysis;
using KX.Engine;

namespace KX;

/// <summary>
/// Values that are kept from one start of the game to the next, by keys such as "Local.User.Settings.v4". Only for the main thread. Changes are saved
/// automatically after a few seconds, and when the program ends.
/// </summary>
public static class PlayerPrefs
{
    private const float AUTO_SAVE_TIME = 3;
    private const string Folder = "CacheDataV2";

    private static PreferenceStore? store;
    private static Routine? autosave;

    /// <summary>Logs details of loading, changing and saving, but not the values themselves, since some are secret.</summary>
    public static bool debugMode { get; set; }

    /// <summary>Whether a newer version of the game has saved the preferences. If so, this version neither reads nor changes them.</summary>
    public static bool areFromNewerVersion { get; private set; }

    /// <summary>Whether several saves in a row have failed, such as on a full disk.</summary>
    public static bool isSaveFailing => store?.isSaveFailing == true;

    private static PreferenceStore Store => store ??= Open();

    /// <summary>Loads the preferences and starts autosave. Called again after each restart of the game, since a restart stops autosave.</summary>
    public static void Initialize()
    {
        _ = Store;
        if (autosave is not { keepWaiting: true }) autosave = Coroutines.Run(AutoSave());
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString(string key, string? defaultValue) => Store.Get(key, PreferenceType.Text) ?? defaultValue;

    /// <param name="value">Null deletes the key.</param>
    public static void SetString(string key, string? value)
    {
        if (value == null) DeleteKey(key);
        else Store.Set(key, new(PreferenceType.Text, value));
    }

    public static int GetInt(string key, int defaultValue)
        => PreferenceType.TryParse(Store.Get(key, PreferenceType.Int), out int value) ? value : defaultValue;

    public static void SetInt(string key, int value) => Store.Set(key, new(PreferenceType.Int, PreferenceType.Format(value)));

    public static float GetFloat(string key, float defaultValue)
        => PreferenceType.TryParse(Store.Get(key, PreferenceType.Float), out float value) ? value : defaultValue;

    public static void SetFloat(string key, float value) => Store.Set(key, new(PreferenceType.Float, PreferenceType.Format(value)));

    public static bool GetBool(string key, bool defaultValue) => GetInt(key, defaultValue ? 1 : 0) == 1;

    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);

    public static bool HasKey(string key) => Store.Has(key);

    /// <summary>Returns whether the key existed.</summary>
    public static bool DeleteKey(string key) => Store.Delete(key);

    /// <summary>Deletes all keys that begin with this text.</summary>
    public static void DeleteByPrefix(string start) => Store.DeleteByPrefix(start);

    /// <param name="isKept">Returns true for keys that stay.</param>
    public static void DeleteAll(Predicate<string>? isKept = null) => Store.DeleteAll(isKept);

    /// <summary>Saves on another thread. If an earlier save is still running, the changes wait for the next save.</summary>
    public static void Save() => Store.Save();

    /// <summary>Saves, and waits until that is done. The end of the program would interrupt a save on another thread.</summary>
    public static void SaveAndWait() => store?.SaveAndWait();

    private static PreferenceStore Open()
    {
        try
        {
            return new(new DiskFiles(Path.Combine(DataFolder.Path, Folder)));
        }
        catch (NewerFormatException error)
        {
            Log.Error(error.Message);
            areFromNewerVersion = true;
            return new(new NoFiles());
        }
    }

    private static IEnumerator AutoSave()
    {
        while (true)
        {
            if (Store.hasChanges)
            {
                yield return new WaitRealSeconds(AUTO_SAVE_TIME); // a paused game saves too
                Save();
            }
            else
            {
                yield return null;
            }
        }
    }
}
