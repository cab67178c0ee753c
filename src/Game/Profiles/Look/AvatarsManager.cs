using KX.Content;
using VL2.Database.Managers;

namespace VL2.Profiles;

/// <summary>Finds the records of avatars, borders and icons.</summary>
public static class AvatarsManager
{
    /// <summary>
    /// Returns the avatar with this id, or the first one for players who haven't chosen any. Null if this version of the game doesn't know it.
    /// </summary>
    public static AvatarInfo? GetInfo(int clientId)
        => DatabaseManager.GetFilteredFirst<AvatarInfo>(info => info.clientId == int.Max(1, clientId));

    /// <summary>Returns the border with this id, or the first one for players who haven't chosen any; null if the game doesn't know it.</summary>
    public static AvatarBorderInfo? GetBorder(int clientId)
        => DatabaseManager.GetFilteredFirst<AvatarBorderInfo>(info => info.clientId == int.Max(1, clientId));

    /// <summary>Returns the picture of an icon; empty if there is no icon with this id.</summary>
    public static PictureId GetCustomIcon(int clientId)
        => DatabaseManager.GetFilteredFirst<CustomIconInfo>(info => info.clientId == clientId)?.iconResource ?? default;

    /// <summary>Returns the ids of all icons, which are free for everybody.</summary>
    public static int[] GetAvailableCustomIcons() => [.. DatabaseManager.GetFiltered<CustomIconInfo>().Select(info => info.clientId).Order()];
}
