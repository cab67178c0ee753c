using KX.Content;
using VL2.Database.Managers;

namespace VL2.Profiles;

/// <summary>Knows the pictures of people, with all that belongs to them.</summary>
public static class AvatarsManager
{
    /// <summary>
    /// The picture with that number. Players who haven't chosen one have the first. It is null for one that only a newer game knows.
    /// </summary>
    public static AvatarInfo? GetInfo(int clientId)
        => DatabaseManager.GetFilteredFirst<AvatarInfo>(info => info.clientId == int.Max(1, clientId));

    /// <inheritdoc cref="GetInfo"/>
    public static AvatarBorderInfo? GetBorder(int clientId)
        => DatabaseManager.GetFilteredFirst<AvatarBorderInfo>(info => info.clientId == int.Max(1, clientId));

    /// <summary>The picture of a sign; none for somebody without a sign.</summary>
    public static PictureId GetCustomIcon(int clientId)
        => DatabaseManager.GetFilteredFirst<CustomIconInfo>(info => info.clientId == clientId)?.iconResource ?? default;

    /// <summary>All signs are free for everybody.</summary>
    public static int[] GetAvailableCustomIcons() => [.. DatabaseManager.GetFiltered<CustomIconInfo>().Select(info => info.clientId).Order()];
}
