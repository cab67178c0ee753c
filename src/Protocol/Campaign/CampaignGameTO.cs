namespace VL2.ServerApi;

/// <summary>One battle of a campaign, as the game tells it.</summary>
public sealed class CampaignGameTO : ModelTO
{
    /// <summary>Its own number, by which it counts only once.</summary>
    public long id;

    /// <summary>The number of the map.</summary>
    public int game;

    /// <summary>The difficulty: so many stars a victory brings.</summary>
    public int stars;

    /// <summary>In seconds.</summary>
    public long time;
    public int heroId;
    public bool win;

    /// <summary>Why it was lost, as matches name it.</summary>
    public int status;

    /// <summary>What was counted for the player in this battle.</summary>
    public float[]? values;
}
