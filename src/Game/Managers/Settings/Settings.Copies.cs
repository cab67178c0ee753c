using System.Text.Json.Serialization;
using KX.Engine;

namespace VL2.Managers;

// Which of two copies of the settings is newer: this machine keeps one, and each server where the player has been another.
public sealed partial class Settings
{
    /// <summary>
    /// When the player has last changed the settings by hand, in milliseconds since 1970; 0 if they never have, or long ago. Older games compare only
    /// this, and take or leave all entries.
    /// </summary>
    [JsonInclude, JsonPropertyOrder(2)]
    internal long changed { get; private set; }

    /// <summary>When they have changed each entry, by its name. What they have never changed isn't here.</summary>
    [JsonInclude, JsonPropertyOrder(3)]
    internal SortedDictionary<string, long>? changedEntries { get; private set; }

    /// <summary>Takes over from another copy what was changed there later than here, or never in both.</summary>
    /// <param name="takesAll">Whether the other copy counts whatever was changed here, and when, since that was somebody else.</param>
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

    /// <summary>Takes over what has been changed between two others.</summary>
    /// <param name="byHand">
    /// Whether the player has done that. What the game has noticed by itself doesn't count for more than what they have chosen elsewhere, as long as
    /// they have chosen nothing here: so it is on a new computer.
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

    /// <summary>Whether the player has changed an entry, on whichever machine.</summary>
    internal bool HasChanged(string entry) => GetTime(entry) > 0;

    private long GetTime(string entry) => changedEntries?.GetValueOrDefault(entry) ?? 0;

    /// <summary>Reads the times of a stored text. One of an older game has only a single time, and one of a server could win for ever.</summary>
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
