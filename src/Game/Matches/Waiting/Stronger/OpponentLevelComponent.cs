/*
 * Draws one row that compares two levels: the player's level and portrait on the left, a sword in
 * the middle, the computer players' picture and level on the right. The constructor fixes this
 * order, and SetInfo later fills in the portrait, both numbers and the colour.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>The level of the player's hero beside that of the computer players who wait.</summary>
internal sealed class OpponentLevelComponent : WindowComponent
{
    private const float PictureSize = 84, SignSize = 44;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent level = MakeLevel(), opponentLevel = MakeLevel();

    public OpponentLevelComponent()
    {
        layout = new LineLayout(false, Theme.gap, Align.Center);
        Add(level.Align(Align.Center));
        Add(portrait.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new ImageComponent { picture = "icon/sword" }.Size(SignSize, SignSize).Align(Align.Center));
        Add(new ImageComponent { picture = "icon/clockwork" }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(opponentLevel.Align(Align.Center));
    }

    public void SetInfo(HeroInfo hero, int opponents)
    {
        // A hero without an item in the player's profile counts as level 1.
        var own = SocialUtils.player.GetHeroItem(hero.clientId)?.level ?? 1;
        portrait.SetHero(hero.GetLook());
        level.SetText("Hero|Level", own);
        opponentLevel.SetText("Hero|Level", opponents);
        // Equal levels count as good: against 24, level 23 gets the bad colour and level 24 the
        // good one.
        level.color = own < opponents ? Theme.badInk : Theme.goodInk;
    }

    private static TextComponent MakeLevel() => new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
}
