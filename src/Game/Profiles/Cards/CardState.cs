namespace VL2.Profiles;

/// <summary>The state of a player's card.</summary>
/// <param name="level">The card's level; 0 if no level is shown, such as for talents and in local matches.</param>
/// <param name="copies">
/// The collected share of the copies needed for the next level, from 0 to 1; 0 at the last level, and where a number beside the card shows the
/// copies.
/// </param>
/// <param name="isMissing">Whether the hero can't use the card yet.</param>
/// <param name="canGrow">Whether the player has the copies and the gold for the next level.</param>
/// <param name="isNew">Whether the player hasn't looked at the card yet.</param>
/// <param name="isOnSale">Whether the shop sells copies of the card today, and the player needs some for the next level.</param>
/// <param name="isWanted">Whether a quest requires the card.</param>
/// <param name="isBooster">Whether the card is a booster, which can be used in a single battle.</param>
/// <param name="isKept">Whether the player keeps the booster after battles today.</param>
public readonly record struct CardState(int level = 0, float copies = 0, bool isMissing = false, bool canGrow = false, bool isNew = false,
    bool isOnSale = false, bool isWanted = false, bool isBooster = false, bool isKept = false)
{
    public const int MostLevels = 5;

    /// <param name="card">The player's card; null if they don't have it.</param>
    public static CardState Of(ProfileSkill? card)
        => card == null ? new(isMissing: true)
            : new(card.level, canGrow: card.IsUpgradeAvailable(SocialUtils.player), isNew: card.IsNew(SocialUtils.player.binDataRaw));
}
