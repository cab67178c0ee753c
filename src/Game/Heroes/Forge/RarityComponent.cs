using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>One rarity that the smith could make, and how many of its shards the player has.</summary>
internal sealed class RarityComponent : ButtonComponent
{
    public RarityComponent(HeroInventoryItemRarity rarity)
    {
        SetIcon(new ResourceEffectItem(ResourceType.ArtifactShards, (int)rarity).picture);
        excuse = () => Tips.Explain(this, "Smith|NotYet", (int)rarity + 1);
    }

    public void SetInfo(int shards, bool isChosen, bool isReached)
    {
        kind = isChosen ? ButtonKind.Card : ButtonKind.Quiet;
        SetValue($"{shards}");
        SetEnabledState(isReached);
    }
}
