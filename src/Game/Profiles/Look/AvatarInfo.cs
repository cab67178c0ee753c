using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A portrait that players can choose for their profile.</summary>
public sealed class AvatarInfo : DatabaseServerItemInfo<AvatarInfo>
{
    /// <summary>The background colour.</summary>
    public Color color = Color.white;

    /// <summary>The avatar's rarity; null for avatars that come with a hero.</summary>
    public HeroRarityInfo? rarity;
}

/// <summary>A border around an avatar.</summary>
public sealed class AvatarBorderInfo : DatabaseServerItemInfo<AvatarBorderInfo>
{
    /// <summary>Explains how to get the border; empty for borders that the player has from the start or can buy in the shop.</summary>
    public LocalizationKey wayToWin;

    /// <summary>Seconds for one turn of the border's moving parts; 0 if it has none.</summary>
    public float roundSeconds;
}

/// <summary>An icon on an avatar.</summary>
public sealed class CustomIconInfo : DatabaseServerItemInfo<CustomIconInfo>;
