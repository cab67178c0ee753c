namespace VL2.ServerApi;

public enum InAppChallengeType
{
    Unknown = 0,
    GoldPass = 1,
    GoldPassLevels = 2,
    GoldPassPremium = 3,
    GoldPackLevels = 4,
    GoldPack = 5,
    GoldPassDiscount = 6,
    GoldPassLevelsDiscount = 7,
}
