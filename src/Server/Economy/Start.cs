using VL2.ServerApi;

namespace Server.Economy;

/// <summary>With what a new player begins, beside the heroes of level 1 and their cards, and what opens later.</summary>
public sealed class Start
{
    public required Reward reward;

    /// <summary>What the first hero takes along, by the numbers of the cards; 0 where the hero's own one lies.</summary>
    public required int[] deck;

    /// <summary>The emotions that everybody has, by their numbers.</summary>
    public required int[] emotions;
    [NeverNone] public required int[] borders;
    public required Feature[] features;

    /// <summary>Whether gamepads are felt by those who haven't chosen that themselves.</summary>
    public bool vibration = true;

    public Feature? Find(FeatureId name) => Array.Find(features, feature => feature.name == name);

    /// <summary>A part of the game that opens after so many matches, won or not.</summary>
    public sealed class Feature
    {
        public required FeatureId name;
        public required int matches;

        /// <summary>After how many it opened before, if that was sooner. Whoever came then keeps what they know.</summary>
        public int? earlier;
    }
}
