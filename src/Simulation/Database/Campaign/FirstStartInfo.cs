namespace VL2.Database;

/// <summary>What a new player meets first. All ids are those that the server uses.</summary>
public sealed class FirstStartInfo : DatabaseItem<FirstStartInfo>
{
    /// <summary>The campaign of the first battle, its map, which is 0 for none, and the hero who fights there.</summary>
    public int groupId;
    public int mapId;
    public bool showCampaignMap = true;
    public int heroId;

    /// <summary>The level of that hero there. Whoever has come further stays as they are.</summary>
    public int heroLevel = 1;

    /// <summary>The last map of that campaign. Until the player has won it, the large button at home leads to the next one there.</summary>
    public int tutorialCompletedMapId;
}
