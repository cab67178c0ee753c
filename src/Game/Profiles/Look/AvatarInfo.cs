using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A picture by which others know somebody.</summary>
public sealed class AvatarInfo : DatabaseServerItemInfo<AvatarInfo>
{
    /// <summary>The colour behind the picture.</summary>
    public Color color = Color.white;

    /// <summary>How rare the picture is; none for what comes with a hero.</summary>
    public HeroRarityInfo? rarity;
}

/// <summary>A border around the picture of a person.</summary>
public sealed class AvatarBorderInfo : DatabaseServerItemInfo<AvatarBorderInfo>
{
    /// <summary>What to do to get a border that the shop doesn't sell.</summary>
    public LocalizationKey wayToWin;

    /// <summary>Seconds that the border's parts take for a round, if they move.</summary>
    public float roundSeconds;
}

/// <summary>A sign on the picture of a person.</summary>
public sealed class CustomIconInfo : DatabaseServerItemInfo<CustomIconInfo>;
