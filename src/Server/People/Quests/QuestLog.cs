namespace Server.People;

/// <summary>All that somebody is asked to do. What isn't done yet stays, so nobody has to hurry.</summary>
public sealed class QuestLog
{
    public int lastId;

    /// <summary>One for each place. The day after it was done, another comes.</summary>
    public List<Quest> daily = [];
    public TaskSet dailyTasks = new();
    public TaskSet weeklyTasks = new();
    public int dailyTasksDone;

    /// <summary>How many levels of each achievement were taken, by its goal.</summary>
    public Dictionary<int, int> achievements = [];
}

/// <summary>Some quests whose tokens lead along a short road.</summary>
public sealed class TaskSet
{
    public List<Quest> tasks = [];
    public int tokens;
    public HashSet<int> roadTaken = [];

    /// <summary>The day of the first one, if they open one after the other.</summary>
    public int begun;
}
