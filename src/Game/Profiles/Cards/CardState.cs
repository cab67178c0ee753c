namespace VL2.Profiles;

/// <summary>How far the player has come with a card.</summary>
/// <param name="level">The card's level; 0 for what doesn't grow: talents, all cards of free play, and those that the player doesn't have.</param>
/// <param name="copies">
/// How many there are of the copies that the next level takes, from 0 to 1; 0 at the last level, and where a number beside the card says it.
/// </param>
/// <param name="isMissing">Whether the hero can't take the card along yet.</param>
/// <param name="canGrow">Whether the next level can be had now: copies and gold are there.</param>
/// <param name="isNew">Whether the player hasn't looked at the card yet.</param>
/// <param name="isOnSale">Whether the stall has copies of the card today, and the next level lacks some.</param>
/// <param name="isWanted">Whether a quest asks for the card.</param>
/// <param name="isBooster">Whether the card is a booster, made of gingerbread and there for one battle.</param>
/// <param name="isKept">Whether no battle uses up the booster today.</param>
public readonly record struct CardState(int level = 0, float copies = 0, bool isMissing = false, bool canGrow = false, bool isNew = false,
    bool isOnSale = false, bool isWanted = false, bool isBooster = false, bool isKept = false)
{
    public const int MostLevels = 5;

    /// <param name="card">The player's card; null if they don't have it.</param>
    public static CardState Of(ProfileSkill? card)
        => card == null ? new(isMissing: true)
            : new(card.level, canGrow: card.IsUpgradeAvailable(SocialUtils.player), isNew: card.IsNew(SocialUtils.player.binDataRaw));
}
