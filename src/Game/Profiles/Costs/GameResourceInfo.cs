using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>How a type of reward is shown.</summary>
public class GameResourceInfo : DatabaseItemInfo<GameResourceInfo>
{
    public GiftType type;

    /// <summary>Whether this record is for the points or the pass of an event, and not of the season.</summary>
    public bool isOfEvent;

    /// <summary>The resource that flies to its counter when the player receives the reward; <c>None</c> if nothing flies.</summary>
    public ResourceType effect;

    /// <summary>
    /// A small icon for the type of the reward, drawn on a picture of something else, such as the sign for souls on a hero's picture. Rewards with
    /// this icon are named after their type, and not after what the picture shows.
    /// </summary>
    public PictureId mark;

    public OutputValueFormat defaultValueFormat;

    /// <summary>The .NET format of amounts.</summary>
    public string valueOutputFormat = "#,0";

    /// <summary>The feature in which players use the reward; null if they need none.</summary>
    public FeatureInfo? feature;

    /// <summary>An explanation of what the reward is for, shown while the reward is new to the player.</summary>
    public LocalizationKey lesson;

    /// <summary>Icons for larger amounts, in ascending order of <see cref="Item.fromValue"/>.</summary>
    public Item[] iconsByValue = [];

    public PictureId GetIconResource(int value, IconSize size)
        => iconsByValue.LastOrDefault(item => item.fromValue <= value)?.iconResource ?? GetIconResource(size);

    public sealed class Item
    {
        public int fromValue;
        public PictureId iconResource;
    }
}
