using KX;
using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A picture by which others know somebody.</summary>
public sealed class AvatarInfo : DatabaseServerItemInfo<AvatarInfo>
{
    /// <summary>Lies behind it.</summary>
    public Color color = Color.white;
}

/// <summary>A border around such a picture.</summary>
public sealed class AvatarBorderInfo : DatabaseServerItemInfo<AvatarBorderInfo>
{
    /// <summary>What to do for one that the shop doesn't sell.</summary>
    public LocalizationKey wayToWin;

    /// <summary>How long its parts take for a round, if they move.</summary>
    public float roundSeconds;
}

/// <summary>A sign on it.</summary>
public sealed class CustomIconInfo : DatabaseServerItemInfo<CustomIconInfo>;
