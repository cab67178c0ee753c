using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>How a type of reward is shown. The reward itself can have more details, such as the hero to whom souls belong.</summary>
public class GameResourceInfo : DatabaseItemInfo<GameResourceInfo>
{
    public GiftType type;

    /// <summary>Whether the record is for the points or the pass of an event. They look different from those of the season.</summary>
    public bool isOfEvent;

    /// <summary>The effect with which the reward flies to its counter; <c>None</c> if it has no such effect.</summary>
    public ResourceType effect;

    /// <summary>
    /// An icon on the hero's picture, for rewards that belong to a hero, such as souls. These rewards are shown with their own name, not with the
    /// hero's.
    /// </summary>
    public PictureId mark;

    public OutputValueFormat defaultValueFormat;

    /// <summary>The .NET format of amounts.</summary>
    public string valueOutputFormat = "#,0";

    /// <summary>The feature in which players use the reward. Null if it is unlocked before they receive the reward for the first time.</summary>
    public FeatureInfo? feature;

    /// <summary>The explanation that the player sees when they receive this reward for the first time.</summary>
    public LocalizationKey lesson;

    /// <summary>Icons for larger amounts, in ascending order of the amount. The last icon whose amount is reached is used.</summary>
    public Item[] iconsByValue = [];

    public PictureId GetIconResource(int value, IconSize size)
        => iconsByValue.LastOrDefault(item => item.fromValue <= value)?.iconResource ?? GetIconResource(size);

    public sealed class Item
    {
        public int fromValue;
        public PictureId iconResource;
    }
}
