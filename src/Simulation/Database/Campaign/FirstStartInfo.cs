namespace VL2.Database;

/// <summary>What a new player meets first. All ids are those that the server uses.</summary>
public sealed class FirstStartInfo : DatabaseItem<FirstStartInfo>
{
    /// <summary>The ids of the first battle's campaign, of its map (0 for none), and of the hero who fights there.</summary>
    public int groupId;
    public int mapId;
    public bool showCampaignMap = true;
    public int heroId;

    /// <summary>The minimum level of the hero in the first battle.</summary>
    public int heroLevel = 1;

    /// <summary>The id of the last map with a lesson. After it, the large button on the home screen no longer leads to lessons.</summary>
    public int tutorialCompletedMapId;
}
