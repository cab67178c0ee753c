using System.Text.Json.Serialization;
using KX.Engine;

namespace VL2.Managers;

// Merges two copies of the settings: this machine has one, and each server that the player has used has another.
public sealed partial class Settings
{
    /// <summary>
    /// When the player last changed the settings by hand, in milliseconds since 1970; 0 if never, or long ago. Older versions of the game compare
    /// only this, and take over all entries or none.
    /// </summary>
    [JsonInclude, JsonPropertyOrder(2)]
    internal long changed { get; private set; }

    /// <summary>When the player changed each entry, by its name. Entries that were never changed are missing.</summary>
    [JsonInclude, JsonPropertyOrder(3)]
    internal SortedDictionary<string, long>? changedEntries { get; private set; }

    /// <summary>Takes over the entries that were changed later in the other copy than here, or in neither of them.</summary>
    /// <param name="takesAll">Whether to take over all entries, since those here were changed by another player.</param>
    internal void TakeNewer(Settings other, bool takesAll)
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

    /// <summary>Takes over the differences between two other copies.</summary>
    /// <param name="byHand">
    /// Whether the player has made the change. If the game has detected it by itself, it isn't marked as newer than the player's choices elsewhere,
    /// as long as they have chosen nothing here. This is the case on a new computer.
    /// </param>
    internal void TakeChange(Settings before, Settings after, bool byHand)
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
    /// Reads the times in a stored text. Older versions have stored only a single one. Times in the future are reduced to now, or a server's copy
    /// could win for ever.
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
