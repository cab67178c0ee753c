using KX;
using VL2.Gameplay.Summary;

namespace VL2.Matches.Replays;

/// <summary>
/// Stores which player-made maps were used in online matches. The server stores these matches, and this machine keeps their maps as long as the
/// server lists the matches.
/// </summary>
public static class ReplayMaps
{
    private const string Key = "Replays.SharedMaps";

    /// <summary>The hashes of the packs that contain the player-made maps.</summary>
    public static string[] marks
    {
        get => PlayerPrefs.GetString(Key, "")!.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        private set => PlayerPrefs.SetString(Key, string.Join(' ', value));
    }

    public static void Add(string mark) => marks = [.. marks.Append(mark).Distinct()];

    /// <summary>Replaces the stored hashes with those of the matches that the server lists.</summary>
    public static void Follow(IEnumerable<PlayedMatch> matches) => marks = [.. matches.Select(match => match.pack).OfType<string>().Distinct()];
}
