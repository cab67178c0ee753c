namespace VL2.Database;

/// <summary>How the game begins for new players: their first battle, their lessons, and where the campaign goes on from there.</summary>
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

    /// <summary>The ids of the maps to which the game leads first, because they teach it. Only needed if the campaign lists them otherwise.</summary>
    public int[] tutorialMapIds = [];

    /// <summary>The id of the map to which the game leads after these, because the campaign itself begins there; 0 for the next one.</summary>
    public int firstCampaignMissionId;

    /// <summary>The id of the map whose first victory sets all places of the land in motion, to show how much lies ahead; 0 for none.</summary>
    public int missionIdToAnimateMap;

    /// <summary>Whether the game opens with the film of its first land. Otherwise, players see the film when they come to the land.</summary>
    public bool playIntroMovie = true;
}
