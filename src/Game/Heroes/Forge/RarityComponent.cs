using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>One rarity that the smith could make, and how many of its shards the player has.</summary>
internal sealed class RarityComponent : ButtonComponent
{
    private readonly HeroInventoryItemRarity rarity;

    public RarityComponent(HeroInventoryItemRarity rarity)
    {
        this.rarity = rarity;
        SetIcon("icon/shard");
    }

    public void SetInfo(int shards, bool isChosen, bool isReached)
    {
        kind = isChosen ? ButtonKind.Card : ButtonKind.Quiet;
        SetColor(isChosen ? null : GearPictureComponent.GetColor(rarity));
        SetValue($"{shards}");
        SetEnabledState(isReached);
    }
}
