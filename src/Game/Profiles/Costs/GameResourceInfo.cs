using KX.Content;
using VL2.Database;

namespace VL2.Profiles;

/// <summary>What players see of a type of rewards. The reward itself may know more, such as whose souls they are.</summary>
public class GameResourceInfo : DatabaseItemInfo<GameResourceInfo>
{
    public GiftType type;

    /// <summary>Points and passes of events have records of their own, beside those of the season.</summary>
    public bool isOfEvent;

    /// <summary>As what it flies to its counter, if it has one.</summary>
    public ResourceType effect;

    /// <summary>
    /// It is something of a hero, such as souls, not the hero. So it keeps its own name, and marks the hero's picture with this one.
    /// </summary>
    public PictureId mark;

    public OutputValueFormat defaultValueFormat;

    /// <summary>A number in the way of .NET.</summary>
    public string valueOutputFormat = "#,0";

    /// <summary>What is said of it when the player wins some for the first time.</summary>
    public LocalizationKey lesson;

    /// <summary>Larger amounts can look richer. The last that fits counts.</summary>
    public Item[] iconsByValue = [];

    public PictureId GetIconResource(int value, IconSize size)
        => iconsByValue.LastOrDefault(item => item.fromValue <= value)?.iconResource ?? GetIconResource(size);

    public sealed class Item
    {
        public int fromValue;
        public PictureId iconResource;
    }
}
