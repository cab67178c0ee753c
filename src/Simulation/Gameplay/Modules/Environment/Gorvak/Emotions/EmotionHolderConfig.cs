using KX.Content;
using VL2.Database;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>An emotion that the giant shows as soon as all conditions hold.</summary>
public sealed class EmotionHolderConfig
{
    /// <summary>What is seen in his face.</summary>
    public EmotionType emotion;

    /// <summary>What his side shows the others with it, if anything.</summary>
    public EmotionInfo? shown;

    /// <summary>What he says with it.</summary>
    public LocalizationKey says;
    public EmotionCondition[] conditions = [];

    public enum EmotionType
    {
        Cry,
        Good,
        Happy,
        Rage,
    }
}
