namespace VL2.Database;

/// <summary>The first battle of new players, and the map that ends their lessons.</summary>
public sealed class FirstStartInfo : DatabaseItem<FirstStartInfo>
{
    /// <summary>The ids of the campaign, the map and the player's hero in the first battle.</summary>
    public int groupId;
    public int mapId;
    public bool showCampaignMap = true;
    public int heroId;

    /// <summary>The minimum level of the hero in the first battle.</summary>
    public int heroLevel = 1;

    /// <summary>The id of the map that ends the lessons of new players when they win it.</summary>
    public int tutorialCompletedMapId;
}
