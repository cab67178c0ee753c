using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>What players see of a type of rewards. The reward itself may know more, such as whose souls they are.</summary>
public class GameResourceInfo : DatabaseItemInfo<GameResourceInfo>
{
    public GiftType type;

    /// <summary>Whether the record is for points or passes of events, which look different from those of the season.</summary>
    public bool isOfEvent;

    /// <summary>As what the reward flies to its counter, if it has one.</summary>
    public ResourceType effect;

    /// <summary>A sign on the hero's picture, for something of a hero, such as souls. Such a reward keeps its own name.</summary>
    public PictureId mark;

    public OutputValueFormat defaultValueFormat;

    /// <summary>How amounts are written, as a format of .NET.</summary>
    public string valueOutputFormat = "#,0";

    /// <summary>The part of the game in which players use it, where that opens later than they win the first.</summary>
    public FeatureInfo? feature;

    /// <summary>What is said of the reward when the player wins some for the first time.</summary>
    public LocalizationKey lesson;

    /// <summary>Pictures of larger amounts, which can look richer. The last that fits counts.</summary>
    public Item[] iconsByValue = [];

    public PictureId GetIconResource(int value, IconSize size)
        => iconsByValue.LastOrDefault(item => item.fromValue <= value)?.iconResource ?? GetIconResource(size);

    public sealed class Item
    {
        public int fromValue;
        public PictureId iconResource;
    }
}
