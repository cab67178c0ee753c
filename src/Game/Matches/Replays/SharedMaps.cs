using KX;
using VL2.Gameplay.Story;

namespace VL2.Matches.Replays;

/// <summary>
/// Remembers the maps of players on which people here have met others. A server remembers these matches, and this machine keeps their maps as long as
/// it does.
/// </summary>
public static class SharedMaps
{
    private const string Key = "Replays.SharedMaps";

    /// <summary>The marks of the packs that hold these maps.</summary>
    public static string[] marks
    {
        get => PlayerPrefs.GetString(Key, "")!.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        private set => PlayerPrefs.SetString(Key, string.Join(' ', value));
    }

    public static void Add(string mark) => marks = [.. marks.Append(mark).Distinct()];

    /// <summary>Forgets all but the maps of the matches that the server still remembers.</summary>
    public static void Follow(IEnumerable<PlayedMatch> matches) => marks = [.. matches.Select(match => match.pack).OfType<string>().Distinct()];
}
