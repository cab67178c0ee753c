namespace VL2;

/// <summary>The experience that players need for each level.</summary>
public static class ExperienceLevels
{
    /// <summary>The experience at which each level begins, from level 1 on.</summary>
    public static readonly int[] experiences = CreateExperiences();

    public static int GetLevelFromExperience(int experience) => GetLevelFromExperience(experience, out _, out _);

    /// <summary>Also returns the experience gained within the level, and how much the level needs altogether.</summary>
    public static int GetLevelFromExperience(int experience, out int currentLevelExp, out int currentLevelExpMax)
    {
        var level = Array.FindIndex(experiences, threshold => experience < threshold);
        if (level < 0) return GetLevelBeyondTable(experience, out currentLevelExp, out currentLevelExpMax);
        var start = level == 0 ? 0 : experiences[level - 1];
        currentLevelExp = int.Max(experience - start, 0);
        currentLevelExpMax = level == 0 ? experiences[1] : experiences[level] - start;
        return level;
    }

    /// <summary>Beyond the table, each level takes as much experience as the last step in the table.</summary>
    private static int GetLevelBeyondTable(int experience, out int currentLevelExp, out int currentLevelExpMax)
    {
        currentLevelExpMax = experiences[^1] - experiences[^2];
        var beyond = experience - experiences[^1];
        currentLevelExp = beyond % currentLevelExpMax;
        return experiences.Length + beyond / currentLevelExpMax;
    }

    private static int[] CreateExperiences()
    {
        var thresholds = new int[50];
        thresholds[1] = 200;
        for (var i = 2; i < thresholds.Length; i++) thresholds[i] = thresholds[i - 1] + 500 + 150 * (i - 2);
        return thresholds;
    }
}
