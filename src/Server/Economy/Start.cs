using Server.People;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>
/// What new players start with, besides the heroes who join at level 1 and their cards. Also determines when features are unlocked.
/// </summary>
public sealed class Start
{
    public required Reward reward;

    /// <summary>The deck of the first hero, by the numbers of the cards; 0 for the hero's own card.</summary>
    public required int[] deck;

    /// <summary>The emotions that everybody has, by their numbers.</summary>
    public required int[] emotions;
    [NotEmpty] public required int[] borders;
    public required Feature[] features;

    /// <summary>Whether gamepads vibrate for players who haven't changed that setting.</summary>
    public bool vibration = true;

    /// <summary>
    /// Features that can be missing from a list that a server's owner has written, since the list can be older than they are. They were always open.
    /// </summary>
    private static readonly FeatureId[] newest = [FeatureId.PlayerLevel, FeatureId.Knowledge];

    public Feature? Find(FeatureId name) => Array.Find(features, feature => feature.name == name);

    /// <summary>Closes all features for good that the owner of a server has left out of their list.</summary>
    internal void CloseMissing()
        => features = [.. features, .. from name in Enum.GetValues<FeatureId>()
                                       where Find(name) == null
                                       select new Feature { name = name, matches = newest.Contains(name) ? 0 : int.MaxValue }];

    /// <summary>A feature of the game that opens after some matches, won or not.</summary>
    public sealed class Feature
    {
        public required FeatureId name;
        public required int matches;

        /// <summary>
        /// The lowest number of matches in all earlier versions of the game, if that is lower. It still applies to players who began with one of
        /// them: see <see cref="FeatureUnlocks.Schedule"/>.
        /// </summary>
        public int? earlier;

        /// <summary>Whether the server's owner has closed the feature for good.</summary>
        internal bool neverOpens => matches > ProfileResponseTO.LockedFeatureTO.LongestWait;
    }
}
