namespace Server.People;

/// <summary>How far somebody is on a road whose steps have two sides.</summary>
public class RoadProgress
{
    public int passPoints;
    public bool hasPass;
    public HashSet<int> freeTaken = [];
    public HashSet<int> passTaken = [];
}
