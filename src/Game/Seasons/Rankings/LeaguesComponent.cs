using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Seasons.Rankings;

/// <summary>
/// The banners of all leagues, followed by a banner for the whole season. During scrolling, a banner's ranking is loaded only after the banner has
/// been in the middle for a moment.
/// </summary>
internal sealed class LeaguesComponent : CarouselComponent
{
    private const float SelectionWaitTime = 0.1f, Settled = 0.01f;

    private LeaguesItemComponent[] items = [];
    private Action<int> onSelect = _ => { };
    private int currentSelection = -1;
    private float selectionElapsedTime;

    public LeaguesComponent() => itemWidth = LeaguesItemComponent.Width;

    /// <summary>The banner in the middle.</summary>
    public LeaguesItemComponent? current => items.ElementAtOrDefault(selectedIndex);

    /// <param name="leagueInfos">The leagues from left to right. A null element stands for the whole season.</param>
    /// <param name="onSelect">Called with the index of the selected banner.</param>
    public void SetInfo(LeagueInfo?[] leagueInfos, Action<int> onSelect)
    {
        this.onSelect = onSelect;
        items = [.. leagueInfos.Select(league => AddItem(new LeaguesItemComponent(league)))];
        foreach (var (index, item) in items.Index()) item.SetCallback(() => Choose(index));
    }

    /// <summary>Marks the player's current league, and selects it immediately.</summary>
    public void SetCurrent(int index)
    {
        foreach (var (other, item) in items.Index()) item.isCurrent = other == index;
        value = index;
        Select(index);
    }

    /// <summary>Selects the next banner to the left or right.</summary>
    /// <param name="way">-1 for left, 1 for right.</param>
    public void Step(int way)
    {
        var selected = Array.IndexOf(items, WindowInput.Selected);
        WindowInput.Select(items[int.Clamp((selected < 0 ? selectedIndex : selected) + way, 0, items.Length - 1)]);
        Sound.Play(Theme.selectSound);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var isSettled = MathF.Abs(value - selectedIndex) < Settled;
        selectionElapsedTime = isSettled && selectedIndex != currentSelection ? selectionElapsedTime + elapsed : 0;
        if (selectionElapsedTime >= SelectionWaitTime) Select(selectedIndex);
    }

    /// <summary>
    /// Scrolls to the pressed banner. If it is already selected, its ranking is shown again, because the player may have switched to the ranking of a
    /// hero.
    /// </summary>
    private void Choose(int index)
    {
        MoveTo(index);
        if (index == currentSelection) onSelect(index);
    }

    private void Select(int index)
    {
        (currentSelection, selectionElapsedTime) = (index, 0);
        onSelect(index);
    }
}

/// <summary>The banner of a league, or of the whole season. The player's portrait marks their current league.</summary>
internal sealed class LeaguesItemComponent : ButtonComponent, ICarouselItem
{
    public const float Width = 190, Height = 190;

    private const float BadgeSize = 80, PortraitSize = 50, Dark = 0.45f;

    private readonly BannerSurface bright, dim;
    private readonly ProfileAvatarComponent avatar = new() { active = false };
    private readonly TextComponent title;
    private bool isSelected;

    /// <param name="league">The league; null for the whole season.</param>
    public LeaguesItemComponent(LeagueInfo? league)
    {
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, (18, BannerSurface.Top + 6, 18, BannerSurface.Bottom));
        var color = league?.color ?? Theme.wood;
        (bright, dim) = (new(color), new(Color.Lerp(color, Theme.outline, Dark)));
        var texts = Add(new Group { layout = LineLayout.Column(0) });
        texts.Add(new ImageComponent { picture = league?.iconResource ?? "icon/cup" }.Size(BadgeSize, BadgeSize).Align(Align.Center));
        title = Write(texts, league?.title ?? "Places|All");
        if (league?.terms is { rating: > 0 and var begin }) Write(texts, "Places|From", begin);
        Add(avatar.Size(PortraitSize, PortraitSize).Align(Align.End, Align.Start).Margin((0, -4, -16, 0)));
        avatar.SetInfo(SocialUtils.player);
    }

    /// <summary>Whether this is the player's current league.</summary>
    public bool isCurrent { set => avatar.active = value; }

    public override string description => $"league \"{title.text}\"";

    public void OnRegister(int index, Action<int> select) { }

    public void OnElementSelected(int index) => isSelected = true;

    public void OnElementDeselected(int index) => isSelected = false;

    /// <summary>Does nothing, because banners aren't transparent. Banners beside the middle are darker instead.</summary>
    public void SetCarouselAlpha(float alpha) { }

    protected override void Draw(Painter painter) => painter.Draw(isSelected ? bright : dim, rect, Color.white);

    private static TextComponent Write(Group texts, LocalizationKey text, params object[] parameters)
    {
        var line = texts.Add(new TextComponent { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true });
        line.SetText(text, parameters);
        return line;
    }
}
