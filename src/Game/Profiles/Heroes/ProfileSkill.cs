using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's skill card.</summary>
public sealed class ProfileSkill(ProfileResponseTO.UserSkillTO data)
{
    /// <summary>The id under which the heroes' slots refer to the card. The <see cref="clientId"/> identifies its record.</summary>
    public long id => data.id;
    public int clientId => data.clientId;
    public int level => data.level;

    /// <summary>The copies collected for the next level.</summary>
    public int cards => data.cards;

    public HeroEquipSkillHeader? header { get; } = SkillsManager.GetSkill(data.clientId);

    /// <summary>The requirements of the next level; null at the last level, and before the server has sent them.</summary>
    public CraftDataSkillsTO.ItemTO? nextLevel => levelsLeft.FirstOrDefault();

    /// <summary>How many copies are missing for the next level.</summary>
    public int copiesMissing => int.Max(0, (nextLevel?.cards ?? 0) - cards);

    public bool isMaxLevel => nextLevel == null;

    /// <summary>Whether there are enough copies for the next level. Gold may still be missing.</summary>
    public bool hasCardsForUpgrade => !isMaxLevel && copiesMissing == 0;

    private IEnumerable<CraftDataSkillsTO.ItemTO> levelsLeft => (ServerTables.instance.skillsCraft.data.items?
        .FirstOrDefault(item => item.rarity == (int?)header?.rarity)?.up ?? []).Skip(level - 1);

    private string newKey => $"Cards.New.{clientId}";

    /// <summary>Whether the player has enough copies and gold for the next level.</summary>
    public bool IsUpgradeAvailable(LocalProfile payer) => hasCardsForUpgrade && payer.resources.gold >= nextLevel!.gold;

    /// <summary>Whether the card is marked as new.</summary>
    public bool IsNew(BinDataRaw memory) => memory.Get(newKey) != 0;

    public void SetNewState(BinDataRaw memory, bool isNew) => memory.Set(newKey, isNew ? 1 : 0);
}
