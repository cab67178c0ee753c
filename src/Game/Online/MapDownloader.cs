using System.Collections;
using KX;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Online;

/// <summary>Downloads players' maps from the server on which they are played.</summary>
public static class MapDownloader
{
    private static readonly HashSet<string> asked = [], missed = [];

    /// <summary>
    /// Whether a map is available, or its download has failed. Starts the download if necessary. A failure is reported only once, and the next call
    /// starts the download again. Must be called on the main thread.
    /// </summary>
    /// <param name="mark">The hash that identifies the map; null for a map that comes with the game.</param>
    /// <param name="onAnswer">Called at the end of a download that this call has started, with or without success.</param>
    public static bool IsDone(string? mark, Action? onAnswer = null)
    {
        if (mark == null || DatabaseManager.instance.packs.Find(mark) != null || missed.Remove(mark)) return true;
        if (!asked.Add(mark)) return false;
        NetworkManager.GetMap(mark, response =>
        {
            if (response.data?.pack is { } pack) Coroutines.Run(Read(pack, map => Settle(map?.pack?.mark == mark)));
            else Settle(isHere: false);
        });
        return false;

        void Settle(bool isHere)
        {
            asked.Remove(mark);
            if (!isHere) missed.Add(mark);
            onAnswer?.Invoke();
        }
    }

    /// <summary>Reads a map that the server has sent, on another thread.</summary>
    /// <param name="onRead">Called with the map, or with null if it can't be read.</param>
    public static IEnumerator Read(string pack, Action<MapHeader?> onRead)
    {
        var reading = new AsyncRequestOperation<MapHeader?>(UntrustedWorkQueue.onMaps.Do(() => DatabaseManager.instance.packs.Take(pack)));
        while (!reading.IsDone) yield return null;
        onRead(reading.Error == null ? reading.answer : null);
    }
}
