namespace VL2.ServerApi;

/// <summary>One part of an event. Its type says which record the item is.</summary>
public sealed class LiveActivityContentItemTO : ModelTO, IChoosesParts
{
    /// <summary>Unknown until the server names it.</summary>
    public ContentType type = (ContentType)(-1);
    public LiveActivityContentItemBase? item;

    Type? IChoosesParts.ChooseType(string key) => key != nameof(item) ? null : type switch
    {
        ContentType.QUEST => typeof(QuestContentItemTO),
        ContentType.ROULETTE => typeof(RouletteLiveActivityContentItem),
        ContentType.MINI_ROULETTE => typeof(MiniRouletteContentItemTO),
        _ => null,
    };
}
