using KX;
using Stage.Drawing;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>The card of a booster, with the number of copies that the player has.</summary>
internal sealed class BoosterItemComponent(SharedFontSize? titles = null) : CardItemComponent(titles)
{
    /// <summary>The size of the bite mark on a used card, as a share of the card's height.</summary>
    private const float Bite = 0.42f;

    private bool isUsedUp;

    /// <summary>Whether battles don't use up the card at the moment. This applies to today's free card and to new cards.</summary>
    public static bool IsReusable(int card)
        => SocialUtils.player.dailyBoosters.IsDailyBooster(card) || SocialUtils.player.immunityBoosters.IsImmunityBooster(card);

    /// <param name="count">The number of copies that the player has; 0 shows the card as missing.</param>
    public void SetBooster(DeckCard card, int level, int count)
    {
        SetInfo(card, new CardState(level, isMissing: count == 0, isBooster: true, isKept: count > 0 && IsReusable(card.clientId)));
        SetCount(isTaken ? 0 : count, BadgeKind.Info);
    }

    /// <param name="isUsedUp">Whether the battle has used the card up.</param>
    public void SetUsedUp(bool isUsedUp) => (this.isUsedUp, alpha) = (isUsedUp, isUsedUp ? 0.6f : 1);

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (!isUsedUp) return;
        var side = size.y * Bite;
        var corner = new Rect(size.x - side * 0.8f, size.y - side * 0.9f, side, side);
        painter.Draw(painter.pictures.Get("icon/gingerbread-eaten"), corner, Color.white, Color.white);
    }
}
