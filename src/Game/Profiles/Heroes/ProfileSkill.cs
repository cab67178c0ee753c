using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A skill card that somebody has.</summary>
public sealed class ProfileSkill(ProfileResponseTO.UserSkillTO data)
{
    /// <summary>The number by which the slots of heroes know the card. The <see cref="clientId"/> tells which card it is.</summary>
    public long id => data.id;
    public int clientId => data.clientId;
    public int level => data.level;

    /// <summary>The copies that are there for the next level.</summary>
    public int cards => data.cards;

    public HeroEquipSkillHeader? header { get; } = SkillsManager.GetSkill(data.clientId);

    /// <summary>What the next level takes; null at the last one.</summary>
    public CraftDataSkillsTO.ItemTO? nextLevel => levelsLeft.FirstOrDefault();

    /// <summary>How many copies the next level still takes. Nobody is offered more.</summary>
    public int copiesMissing => int.Max(0, (nextLevel?.cards ?? 0) - cards);

    public bool isMaxLevel => nextLevel == null;

    /// <summary>Whether there are enough copies. The gold can still be missing.</summary>
    public bool hasCardsForUpgrade => !isMaxLevel && copiesMissing == 0;

    private IEnumerable<CraftDataSkillsTO.ItemTO> levelsLeft => (ServerTables.instance.skillsCraft.data.items?
        .FirstOrDefault(item => item.rarity == (int?)header?.rarity)?.up ?? []).Skip(level - 1);

    private string newKey => $"Cards.New.{clientId}";

    /// <summary>Whether the next level can be had now, gold included.</summary>
    public bool IsUpgradeAvailable(LocalProfile payer) => hasCardsForUpgrade && payer.resources.gold >= nextLevel!.gold;

    /// <summary>Whether the card is new: from the moment in which its owner was told of it until they have looked at it.</summary>
    public bool IsNew(BinDataRaw memory) => memory.Get(newKey) != 0;

    public void SetNewState(BinDataRaw memory, bool isNew) => memory.Set(newKey, isNew ? 1 : 0);
}
