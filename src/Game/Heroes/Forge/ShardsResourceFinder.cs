using Stage.Windows;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.Rewards.ResourceSource;

namespace VL2.Heroes;

/// <summary>Finds artifacts that aren't worn, which can be taken apart into shards.</summary>
internal sealed class ShardsResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => from part in missing
           where part.type == GiftType.ArtifactShard
           let spare = FindSpare((HeroInventoryItemRarity)part.customId)
           where spare != null
           select new ResourceSource(Way.Growth, spare.iconResource, "Finder|SpareArtifact", "Finder|Look", _ => Open(spare))
           {
               place = GearText.GetTitle(spare),
           };

    private static ArtifactInfo? FindSpare(HeroInventoryItemRarity rarity)
        => SocialUtils.player.userStorage.items.Select(item => HeroInventoryManager.Find(item.clientId)).OfType<ArtifactInfo>()
            .FirstOrDefault(artifact => artifact.rarity == rarity);

    private static void Open(ArtifactInfo artifact) => WindowSystem.Show<HeroInventoryDisassembleScreen>(
        screen => screen.OnParametersPass(artifact, SocialUtils.player.leadingHero!, worn: null));
}
