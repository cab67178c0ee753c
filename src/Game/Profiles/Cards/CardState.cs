namespace VL2.Profiles;

/// <summary>The state of a player's card.</summary>
/// <param name="level">The card's level; 0 if the card shows no level.</param>
/// <param name="copies">The player's copies as a share of those needed for the next level, at most 1; 0 to hide them.</param>
/// <param name="isMissing">Whether the card is greyed out with a lock, because the player doesn't have it.</param>
/// <param name="canGrow">Whether the player has the copies and the gold for the next level.</param>
/// <param name="isNew">Whether the player hasn't looked at the card yet.</param>
/// <param name="isOnSale">Whether the shop sells copies of the card today, and the player needs some for the next level.</param>
/// <param name="isWanted">Whether a quest requires the card.</param>
/// <param name="isBooster">Whether the card is a booster, which can be used in a single battle.</param>
/// <param name="isKept">Whether battles don't use up the booster at the moment.</param>
public readonly record struct CardState(int level = 0, float copies = 0, bool isMissing = false, bool canGrow = false, bool isNew = false,
    bool isOnSale = false, bool isWanted = false, bool isBooster = false, bool isKept = false)
{
    public const int MaxLevels = 5;

    /// <param name="card">The player's card; null if they don't have it.</param>
    public static CardState Of(ProfileSkill? card)
        => card == null ? new(isMissing: true)
            : new(card.level, canGrow: card.IsUpgradeAvailable(SocialUtils.player), isNew: card.IsNew(SocialUtils.player.binDataRaw));
}
