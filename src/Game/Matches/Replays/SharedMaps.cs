using KX;
using VL2.Gameplay.Story;

namespace VL2.Matches.Replays;

/// <summary>
/// The maps of players on which people here have met others. A server remembers these matches, and this machine keeps their maps as long as it does.
/// </summary>
public static class SharedMaps
{
    private const string Key = "Replays.SharedMaps";

    /// <summary>Of their packs.</summary>
    public static string[] marks
    {
        get => PlayerPrefs.GetString(Key, "")!.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        private set => PlayerPrefs.SetString(Key, string.Join(' ', value));
    }

    public static void Add(string mark) => marks = [.. marks.Append(mark).Distinct()];

    /// <summary>The server has told which matches of the people here it still remembers.</summary>
    public static void Follow(IEnumerable<PlayedMatch> matches) => marks = [.. matches.Select(match => match.pack).OfType<string>().Distinct()];
}
