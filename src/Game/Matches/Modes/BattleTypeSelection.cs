namespace VL2.Matches;

/// <summary>The kind of match that the player wants.</summary>
/// <param name="clientId">Of its record; 0 as long as nothing is chosen.</param>
/// <param name="subClientId">Which one of several of that kind, such as a campaign.</param>
/// <param name="openTargetWindow">It begins as soon as it is chosen.</param>
public readonly record struct BattleTypeSelection(int clientId, int subClientId = 0, bool openTargetWindow = false);
