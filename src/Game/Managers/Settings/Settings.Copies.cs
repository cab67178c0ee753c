using System.Text.Json.Serialization;
using KX.Engine;

namespace VL2.Managers;

// Merges the settings on this machine with the copy on a server. Each server that the player has used has its own copy.
public sealed partial class Settings
{
    /// <summary>
    /// When the settings were last changed, in milliseconds since 1970; 0 if the player has never changed them. Older versions of the game compare
    /// only this time with that of another copy, and take over all of its entries or none.
    /// </summary>
    [JsonInclude, JsonPropertyOrder(2)]
    internal long changed { get; private set; }

    /// <summary>When each entry was last changed, in milliseconds since 1970, by the name of the entry.</summary>
    [JsonInclude, JsonPropertyOrder(3)]
    internal SortedDictionary<string, long>? changedEntries { get; private set; }

    /// <summary>Takes over all entries of the other copy, except those that were changed later here.</summary>
    /// <param name="takesAll">Whether to take over all entries, even if those here were changed later.</param>
    internal void MergeNewer(Settings other, bool takesAll)
    {
        if (takesAll) (changed, changedEntries) = (0, []);
        foreach (var field in stored)
        {
            var (here, there) = (GetTime(field.Name), other.GetTime(field.Name));
            if (there < here) continue;
            field.SetValue(this, field.GetValue(other));
            if (there > here) (changedEntries ??= [])[field.Name] = there;
        }
        changed = long.Max(changed, other.changed);
    }

    /// <summary>Takes over the entries that differ between <paramref name="before"/> and <paramref name="after"/>.</summary>
    /// <param name="byHand">
    /// Whether the player has made the change, and not the game. Until the player changes a setting for the first time, the game's changes are stored
    /// without a time, so that they don't override the player's choices on other machines.
    /// </param>
    internal void RecordChange(Settings before, Settings after, bool byHand)
    {
        if (byHand || changed > 0) changed = WallClock.UtcNow.ToUnixTimeMilliseconds();
        foreach (var field in stored)
        {
            var value = field.GetValue(after);
            if (Equals(field.GetValue(before), value)) continue;
            field.SetValue(this, value);
            if (changed > 0) (changedEntries ??= [])[field.Name] = changed;
        }
    }

    /// <summary>Whether the player has changed an entry, on any machine.</summary>
    internal bool HasChanged(string entry) => GetTime(entry) > 0;

    private long GetTime(string entry) => changedEntries?.GetValueOrDefault(entry) ?? 0;

    /// <summary>
    /// Corrects the times after the settings were read from a text. Older versions have stored a single time, which then applies to all entries.
    /// Times in the future are reduced to the current time, because they would otherwise override all later changes.
    /// </summary>
    private void ReadTimes()
    {
        var now = WallClock.UtcNow.ToUnixTimeMilliseconds();
        changed = long.Min(changed, now);
        var told = changedEntries;
        changedEntries = [];
        foreach (var field in stored)
            if ((told == null ? changed : long.Min(told.GetValueOrDefault(field.Name), now)) is > 0 and var time) changedEntries[field.Name] = time;
    }
}
