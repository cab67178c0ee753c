namespace VL2.ServerApi;

public enum ContentType
{
    QUEST = 0,
    ROULETTE = 1,
    MINI_ROULETTE = 2,
}
