using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Matches;

/// <summary>A group of match types: large tiles, with small ones beside them.</summary>
internal sealed class BattleModeGroupComponent : WindowComponent
{
    private const float LargeWidth = 240, SmallWidth = 205, SmallestWidth = 195, MinLargeWidth = 232, MinWidth = 112;

    /// <summary>The greatest number of small tiles for which three columns are enough. More tiles get a fourth column.</summary>
    private const int MaxLargeTiles = 6;

    /// <summary>The number of large tiles for which there is room. All others are small, as when two events with battles are active.</summary>
    private const int LargePlaces = 2;

    private readonly ListComponent largeGroup = new() { layout = LineLayout.Column(Theme.gap) };
    private readonly ListComponent smallGroup = new();

    public BattleModeGroupComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(largeGroup.Grow(2));
        Add(smallGroup);
        largeGroup.template = () => new BattleModeGroupItemComponent { isEssential = true }.Grow();
        smallGroup.template = () => new BattleModeGroupItemComponent { isSmall = true };
    }

    /// <summary>Whether there is little room for the tiles, because the player has chosen a large interface.</summary>
    internal static bool hasLittleRoom => WindowSystem.usualScale < 0.8f;

    public override Vector2 Measure(Vector2 available)
    {
        PlaceTiles();
        return base.Measure(available);
    }

    /// <param name="items">
    /// The match types. Inactive ones, those that the player can never choose, and those unknown to this version of the game are left out.
    /// </param>
    /// <param name="onClick">Called when a tile is pressed, with its match type and the tile.</param>
    public void SetInfo(BattleModeItemTO[] items, BattleTypeSelection chosen, Action<BattleModeItemTO, WindowComponent> onClick)
    {
        var all = Array.FindAll(items, item => item.isActive && BattleModesManager.GetInfo(item.clientId, item.customId) is { } info
            && !SocialUtils.player.NeverOpens(BattleModesManager.FindLockedFeature(info, SocialUtils.player)));
        BattleModeItemTO[] large = [.. all.Where(IsLarge).Take(LargePlaces)];
        Fill(largeGroup, large);
        Fill(smallGroup, [.. all.Except(large)]);

        static bool IsLarge(BattleModeItemTO item)
            => BattleModesManager.GetInfo(item.clientId, item.customId)!.visualSize == BattleModeInfo.Size.Large;

        void Fill(ListComponent list, BattleModeItemTO[] shown)
        {
            list.active = shown.Length > 0;
            list.Fill<BattleModeGroupItemComponent>(shown.Length, (tile, index) =>
            {
                var item = shown[index];
                tile.SetInfo(item, isChosen: (item.clientId, item.customId) == (chosen.clientId, chosen.subClientId));
                tile.SetCallback(() => onClick(item, tile));
            });
        }
    }

    private void PlaceTiles()
    {
        var (width, columns) = smallGroup.Count > MaxLargeTiles ? (SmallestWidth, 4) : (SmallWidth, 3);
        if (hasLittleRoom) width = MinWidth;
        smallGroup.layout = new GridLayout(width, hasLittleRoom ? Theme.smallGap : Theme.gap, columns) { fillsPlace = true };
        smallGroup.Grow(columns == 4 ? 6 : 3);
        largeGroup.MinWidth(hasLittleRoom ? MinLargeWidth : LargeWidth);
        foreach (var tile in FindAllInChildren<BattleModeGroupItemComponent>())
            tile.hasText = !hasLittleRoom || (!tile.isSmall && largeGroup.Count == 1);
    }
}
