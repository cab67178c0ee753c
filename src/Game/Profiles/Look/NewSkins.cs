namespace VL2.Profiles;

/// <summary>Looks that the player has won and hasn't been shown yet. A look of soldiers or houses is one for all heroes of their people.</summary>
public static class NewSkins
{
    private const string SeenKey = "Skins.Seen.";

    private static LocalProfile player => SocialUtils.player;

    /// <summary>All new looks, each once. If several heroes share one, it comes with somebody who can be led already.</summary>
    public static ProfileSkin[] FindAll() =>
    [
        .. (from hero in player.heroes
            orderby hero.CanPlay() descending
            from type in Enum.GetValues<SkinsType>()
            from skin in ProfileSkin.GetAll(hero, type)
            where skin is { index: > 0, isOwned: true } && player.binDataRaw.Get(GetKey(skin)) == 0
            select skin).DistinctBy(GetKey),
    ];

    public static void SetSeen(ProfileSkin skin) => player.binDataRaw.Set(GetKey(skin), 1);

    private static string GetKey(ProfileSkin skin) => $"{SeenKey}{skin.type}.{skin.ownerId}.{skin.index}";
}
