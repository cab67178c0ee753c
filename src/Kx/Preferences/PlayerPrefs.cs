using System.Collections;
using System.Diagnostics.CodeAnalysis;
using KX.Engine;

namespace KX;

/// <summary>
/// What the game remembers from one start to the next, by dotted names such as "Local.User.Settings.v4". For the main
/// thread. Changes are saved by themselves after a few seconds, and when the program ends.
/// </summary>
public static class PlayerPrefs
{
    private const float AUTO_SAVE_TIME = 3;
    private const string Folder = "CacheDataV2";

    private static PreferenceStore? store;
    private static Routine? autosave;

    /// <summary>Writes to the log what is set and saved: keys and lengths, never values, since some are secret.</summary>
    public static bool debugMode { get; set; }

    /// <summary>A newer version of the game has saved here. This one has read nothing of it, and saves nothing.</summary>
    public static bool areOutOfReach { get; private set; }

    /// <summary>Nothing can be saved, such as on a full disk. The next saves try it again.</summary>
    public static bool isStuck => store?.isStuck == true;

    private static PreferenceStore Store => store ??= Open();

    /// <summary>Called again after a restart of the game, it keeps what has been set and only goes on saving.</summary>
    public static void Initialize()
    {
        _ = Store;
        if (autosave is not { keepWaiting: true }) autosave = Coroutines.Run(SaveByItself());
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

    /// <summary>Whether there was such a key.</summary>
    public static bool DeleteKey(string key) => Store.Delete(key);

    /// <summary>Deletes all whose names begin so.</summary>
    public static void DeleteBelow(string start) => Store.DeleteBelow(start);

    /// <param name="isKept">Those that stay.</param>
    public static void DeleteAll(Predicate<string>? isKept = null) => Store.DeleteAll(isKept);

    /// <summary>Saves on another thread. While an earlier save still runs, the changes wait for the next.</summary>
    public static void Save() => Store.Save();

    /// <summary>Saves before it returns, so that nothing gets lost whatever comes next: the end of the program would cut off a save.</summary>
    public static void SaveAndWait() => store?.SaveAndWait();

    private static PreferenceStore Open()
    {
        try
        {
            return new(new DiskFiles(Path.Combine(DataFolder.Path, Folder)));
        }
        catch (NewerFormException error)
        {
            Log.Error(error.Message);
            areOutOfReach = true;
            return new(new NoFiles());
        }
    }

    private static IEnumerator SaveByItself()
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
