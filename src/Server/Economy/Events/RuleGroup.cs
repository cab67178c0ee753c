namespace Server.Economy;

/// <summary>
/// Sets of rules for the battle of an event. Somebody plays by one after the other, and each first victory brings something. What comes with the last
/// of these is for who has won with all.
/// </summary>
public sealed class RuleGroup
{
    /// <summary>There lie the names of all groups, and what they say.</summary>
    public const string Folder = "rules/groups/";

    public required string name;

    /// <summary>Whoever adds some puts them at the end: people's documents count them.</summary>
    [NeverNone] public required Challenge[] challenges;

    /// <summary>For who has won with all of them.</summary>
    public required Reward reward;

    public sealed class Challenge
    {
        /// <inheritdoc cref="EventBattle.rules"/>
        public required string rules;

        /// <summary>For the first victory.</summary>
        public required Reward reward;
    }
}
