using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>The main button, which starts a battle. It shows the match type or the map, and whether something prevents online matches now.</summary>
public sealed class MpRatingBattleButtonComponent : ButtonComponent
{
    private const float Height = 108, NameRoom = 22, CupSize = 20;

    /// <summary>The space at both sides of the caption, for the icon and for the daily bonus.</summary>
    private const float SideRoom = 74;

    private readonly TextComponent kindName = new() { role = TextRole.Badge, maxLines = 1, bestFit = true };
    private readonly ImageComponent cup = new() { picture = "icon/cup", meaning = "Hero|StakesMeaning" };
    private readonly RatingStakesComponent stakes = new() { role = TextRole.Badge, isShort = true };
    private readonly Group daily = new();
    private LocalizationKey caption;
    private bool needsOthers, isRated;
    private (int breakSeconds, bool isOffline)? shown;

    public MpRatingBattleButtonComponent()
    {
        kind = ButtonKind.Next;
        layout = StackLayout.instance;
        icon.Align(Align.Start, Align.Center).Margin((Theme.gap, 0, Theme.gap, NameRoom));
        label.role = TextRole.BigNumber;
        label.Align(Align.Center).Margin((SideRoom, 0, SideRoom, NameRoom));
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) }.Align(Align.Center, Align.End));
        line.Add(kindName);
        line.Add(cup.Size(CupSize, CupSize).Align(Align.Center));
        line.Add(stakes);
        Add(daily.Align(Align.End, Align.Center).Margin((Theme.gap, 0, Theme.gap, NameRoom))).Add(new VictoryBonusComponent());
        box.minimum = new(Theme.buttonWidth, Height);
        this.Follow(ShowStakes, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged);
    }

    /// <param name="caption">The large text on the button.</param>
    /// <param name="name">The name of the match type or of the map.</param>
    /// <param name="isRated">Whether the battle counts for the rating of the leading hero.</param>
    public void SetInfo(LocalizationKey caption, LocalizationKey name, bool needsOthers, bool isRated = false)
    {
        this.caption = caption;
        this.needsOthers = needsOthers;
        this.isRated = isRated;
        shown = null;
        kindName.SetText(name);
        ShowStakes();
        daily.active = needsOthers;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var (seconds, isOffline) = needsOthers ? (MultiplayerBreak.secondsLeft, OfflineManager.IsOfflineMode()) : default;
        if (shown == (seconds, isOffline)) return;
        shown = (seconds, isOffline);
        SetColor(seconds > 0 ? Theme.disabled : null);
        SetIcon(seconds > 0 ? "icon/clock" : isOffline ? "icon/offline" : "icon/sword");
        if (seconds > 0) SetText(() => Localization.Get("Match|PlayAgainIn", TimeText.Write(seconds)));
        else SetText(caption);
    }

    private void ShowStakes()
    {
        stakes.SetInfo(isRated && SocialUtils.player.knowsRating ? SocialUtils.player.leadingHero : null);
        cup.active = stakes.active;
    }
}
