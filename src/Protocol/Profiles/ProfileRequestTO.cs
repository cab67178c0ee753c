namespace VL2.ServerApi;

/// <summary>Request for the player's profile, or for some of its sections.</summary>
public sealed class ProfileRequestTO : ModelTO
{
    public long updateMask;
}

/// <summary>The sections of a profile that a client asks for.</summary>
[Flags]
public enum ProfileRequestMask : long
{
    /// <summary>The value without any bits asks for all sections.</summary>
    Full = 0,
    None = 1,
    UpdateInventory = 1L << 1,
    UpdateCinema = 1L << 2,
    UpdateMines = 1L << 3,
    UpdateShop = 1L << 4,
    Resources = 1L << 5,
    Heroes = 1L << 6,
    Statistics = 1L << 7,
    Things = 1L << 8,
    Socials = 1L << 9,
    Chests = 1L << 10,
    Cargoes = 1L << 11,
    Drops = 1L << 12,
    LevelUps = 1L << 13,
    QualificationItems = 1L << 14,
    Offers = 1L << 15,
    Challenges = 1L << 16,
    Quests = 1L << 17,
    Premium = 1L << 18,
    Defaults = 1L << 19,
    Forge = 1L << 20,
    Ads = 1L << 21,
    Ab = 1L << 22,
    Skins = 1L << 23,
    Passive = 1L << 24,
    RenamePrice = 1L << 25,
    Energy = 1L << 26,
    Avatars = 1L << 27,
    BinData = 1L << 28,
    Analytics = 1L << 29,
    SeasonCompletion = 1L << 30,
    League = 1L << 31,
    BattlePassCompletion = 1L << 33,
    Skills = 1L << 34,
    Emotions = 1L << 35,
    Regimes = 1L << 36,
    BinDataRaw = 1L << 37,
    SharedData = 1L << 38,
    ActiveDays = 1L << 39,
    DailyBonuses = 1L << 40,
    PurchasedCampaigns = 1L << 41,
    HeroInventory = 1L << 42,
    UserStorage = 1L << 43,
    Surplus = 1L << 44,
}

public static class ProfileRequestMaskExt
{
    public static bool Has(this ProfileRequestMask mask, ProfileRequestMask bit) => mask == ProfileRequestMask.Full || (mask & bit) != 0;
}

/// <summary>An empty profile request. It belongs to the protocol, but neither the game nor its server uses it.</summary>
public sealed class ProfileTO : ModelTO;
