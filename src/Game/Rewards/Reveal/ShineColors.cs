using KX;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The colours in which things shine before they are seen: who has opened a few chests knows what is coming.</summary>
internal static class ShineColors
{
    private static readonly Color soul = Color.Parse("#56c8bd"), newCard = Color.Parse("#b377ff"), hero = Color.Parse("#ffd257");

    /// <summary>Nothing that makes anybody hold their breath.</summary>
    public static Color plain { get; } = Color.Parse("#7a4f6d");

    public static Color Of(DropEntry entry) => entry.kind switch
    {
        GiftType.Soul => soul,
        GiftType.Card => entry.isNew ? newCard : CardComponent.GetColor(entry.card!.rarity),
        _ => entry.gear is { } gear ? GearPictureComponent.GetColor(gear.rarity) : entry.isPlain ? plain : hero,
    };
}
