using KX;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>A picture by which others know somebody.</summary>
public sealed class AvatarInfo : DatabaseServerItemInfo<AvatarInfo>
{
    /// <summary>Lies behind it.</summary>
    public Color color = Color.white;
}

/// <summary>A border around such a picture.</summary>
public sealed class AvatarBorderInfo : DatabaseServerItemInfo<AvatarBorderInfo>;

/// <summary>A sign on it.</summary>
public sealed class CustomIconInfo : DatabaseServerItemInfo<CustomIconInfo>;
