using KX.Content;

namespace VL2.Database;

/// <summary>What each rank of a hero opens.</summary>
public sealed class HeroMetaInfo : DatabaseTagItem<HeroMetaInfo>
{
    public RankItem[]? rankItems;

    /// <summary>An empty entry for a rank that opens nothing.</summary>
    public RankItem GetRankItem(int rank) => (rankItems ?? []).FirstOrDefault(item => item.rank == rank);

    public struct RankItem
    {
        public int rank;
        public int neutralForce;
        public int maxLevel;
        public int[]? maps;
        public ModeInfo[]? modes;
    }

    public struct ModeInfo
    {
        public LocalizationKey keyCaption;
        public LocalizationKey keyDescription;
        public PictureId icon;
    }
}
