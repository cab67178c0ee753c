using KX.Content;

namespace VL2.Database.EnergySkills;

/// <summary>All skills, by the numbers that the server gives them.</summary>
public sealed class SkillDatabase : DataAsset
{
    public Entry[] entries = [];

    public struct Entry
    {
        public int clientId;
        public SkillData? skillDataResource;
        public LocalizationKey nameKey;
    }
}
