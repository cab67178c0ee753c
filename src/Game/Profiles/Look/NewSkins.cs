namespace VL2.Profiles;

/// <summary>New skins that the player hasn't seen yet. Skins of soldiers and buildings are shared by all heroes of a race.</summary>
public static class NewSkins
{
    private const string SeenKey = "Skins.Seen.";

    private static LocalProfile player => SocialUtils.player;

    /// <summary>Returns each new skin once. If several heroes share a skin, a hero whom the player already has is preferred.</summary>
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
