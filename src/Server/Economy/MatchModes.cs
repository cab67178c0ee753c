using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>The types of matches that players can choose.</summary>
public sealed class MatchModes
{
    /// <summary>The additional gold for a victory in the type of the day.</summary>
    public required int goldOfTheDay;

    /// <summary>The reward for selecting each type for the first time.</summary>
    public required Reward firstLook;

    /// <summary>All types, in the order in which they are shown.</summary>
    public required Mode[] all;

    /// <summary>The type of the day. All types with <see cref="Mode.isDaily"/> take turns.</summary>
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
        /// <summary>The number by which clients know this type.</summary>
        public required int clientId;
        public required BattleType type;

        /// <summary>The feature that unlocks this type; null if the type is open from the start.</summary>
        public FeatureId? feature;

        /// <summary>Whether it can be the type of the day.</summary>
        public bool isDaily;

        /// <summary>Additional gold for the first place, the second place and so on, even for players who lose.</summary>
        public int[] goldOfPlaces = [];
    }
}
