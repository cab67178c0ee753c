namespace VL2.Database;

/// <summary>Something that several cards are good for, told by a sign on them.</summary>
public sealed class CardBadgeInfo : DatabaseItemInfo<CardBadgeInfo>;
