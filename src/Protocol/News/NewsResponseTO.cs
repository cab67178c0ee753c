namespace VL2.ServerApi;

public sealed class NewsGetTO : ModelTO
{
    public string? lang;
}

public sealed class NewsResponseTO : ModelTO
{
    public NewsResponseItemTO[]? items;
}

public sealed class NewsResponseItemTO : ModelTO
{
    public int seenIndex;
    public long createTs;
    public bool imageWebRequest;
    public string? imagePath;
    public string? header;
    public string? date;
    public string? text;
    public string? buttonMore;
    public string? showMoreLink;
    public bool isCommunity;
    public bool isEvent;
    public long eventSecs;
    public string? customAction;

    /// <summary>Whether the player gets a reward for opening the linked page.</summary>
    public bool bringsReward;
}

/// <summary>Reports that the player has opened the page to which a piece of news leads.</summary>
public sealed class NewsOpenedTO : ModelTO
{
    public long id;
    public string? lang;
}
