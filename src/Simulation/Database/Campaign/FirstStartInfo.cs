namespace VL2.Database;

/// <summary>What a new player meets first. All ids are those that the server uses.</summary>
public sealed class FirstStartInfo : DatabaseItem<FirstStartInfo>
{
    /// <summary>The ids of the first battle's campaign, of its map (0 for none), and of the hero who fights there.</summary>
    public int groupId;
    public int mapId;
    public bool showCampaignMap = true;
    public int heroId;

    /// <summary>The level of that hero there. A hero who already has a higher level keeps it.</summary>
    public int heroLevel = 1;

    /// <summary>The last map of that campaign. Until the player has won it, the large button at home leads to the next one there.</summary>
    public int tutorialCompletedMapId;
}
