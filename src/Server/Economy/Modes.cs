using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>The kinds of matches that people can choose.</summary>
public sealed class Modes
{
    /// <summary>What a victory in the kind of the day brings beside the usual.</summary>
    public required int goldOfTheDay;

    /// <summary>What the first look at each kind brings, once.</summary>
    public required Reward firstLook;

    /// <summary>All kinds, in the order in which they are shown.</summary>
    public required Mode[] all;

    /// <summary>The kind of a day. Those that can be it take turns.</summary>
    public Mode GetOfTheDay(int day)
    {
        var daily = Array.FindAll(all, mode => mode.isDaily);
        return daily[day % daily.Length];
    }

    /// <param name="place">From 1; 0 for none.</param>
    public int GetGoldOfPlace(BattleType type, int place)
        => Array.Find(all, mode => mode.type == type)?.goldOfPlaces.ElementAtOrDefault(place - 1) ?? 0;

    public sealed class Mode
    {
        /// <summary>The number by which the game knows it.</summary>
        public required int clientId;
        public required BattleType type;

        /// <summary>The part of the game with which it opens; none if everybody can play it from the beginning.</summary>
        public FeatureId? feature;

        /// <summary>Whether it can be the kind of the day.</summary>
        public bool isDaily;

        /// <summary>
        /// Gold for the first place, the second and so on, beside what a victory or a defeat brings: somebody who loses against so many has often
        /// fought well.
        /// </summary>
        public int[] goldOfPlaces = [];
    }
}
