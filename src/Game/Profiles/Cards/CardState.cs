namespace VL2.Profiles;

/// <summary>How far the player has come with a card.</summary>
/// <param name="level">0 for what doesn't grow: talents, all cards of free play, and those that the player doesn't have.</param>
/// <param name="isMissing">The hero can't take it along yet.</param>
/// <param name="canGrow">The next level can be had now: copies and gold are there.</param>
/// <param name="isNew">The player hasn't looked at it yet.</param>
/// <param name="isOnSale">The stall has copies of it today, and the next level lacks some.</param>
/// <param name="isWanted">A quest asks for it.</param>
/// <param name="isBooster">It is there for one battle, and made of gingerbread.</param>
/// <param name="isKept">But today no battle uses it up.</param>
public readonly record struct CardState(int level = 0, bool isMissing = false, bool canGrow = false, bool isNew = false, bool isOnSale = false,
    bool isWanted = false, bool isBooster = false, bool isKept = false)
{
    public const int MostLevels = 5;

    /// <param name="card">None if the player doesn't have it.</param>
    public static CardState Of(ProfileSkill? card)
        => card == null ? new(isMissing: true)
            : new(card.level, canGrow: card.IsUpgradeAvailable(SocialUtils.player), isNew: card.IsNew(SocialUtils.player.binDataRaw));
}
