namespace Server.People;

/// <summary>How far somebody has come in all campaigns.</summary>
public sealed class CampaignProgress
{
    /// <summary>For each map that was won, by its number: the highest difficulty.</summary>
    public Dictionary<int, int> stars = [];

    /// <summary>The numbers of the campaigns that were paid for.</summary>
    public HashSet<int> bought = [];

    /// <summary>For each campaign the chests that were opened, from 0.</summary>
    public Dictionary<int, HashSet<int>> opened = [];

    /// <summary>When the last battle ended, in milliseconds since 1970.</summary>
    public long lastBattle;

    public HashSet<int> GetOpened(int campaign)
    {
        if (!opened.TryGetValue(campaign, out var chests)) opened.Add(campaign, chests = []);
        return chests;
    }
}
