using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Trophies;

public sealed partial class ThingsScreen
{
    private const float MinColumnWidth = 440, CellWidth = 92;

    private readonly ThingsSlotsComponent slots = new();
    private readonly TrophyDetailsComponent details = new();
    private ListComponent list = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        list = ui.Cards(CellWidth, () => new ThingItemComponent());
        ui.Page("Trophies|Title", ui.Columns(MinColumnWidth, ui.Column(slots, ui.Panel(details.Grow()).Grow()), list))
            .Back(new BackButtonComponent());
    }
}

/// <summary>A trophy in the list. An icon marks the trophies in the showcase.</summary>
public sealed class ThingItemComponent : ButtonComponent
{
    private const float SignSize = 28;

    private readonly TrophyPicture picture = new();
    private readonly ImageComponent sign = new() { picture = "icon/check" };

    public ThingItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, StackLayout.instance, (10, 8, 10, 16));
        Add(picture.MinHeight(Theme.slotSize - 24));
        Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
    }

    public ThingInfo? info { get; private set; }

    public override string description => $"button \"{info?.name}\"";

    public void SetInfo(ProfileThings things, ThingInfo info, bool isSelected, Action onClick)
    {
        this.info = info;
        picture.SetInfo(info, things.Find(info) != null, things.GetPlace(info));
        sign.active = things.IsContainsInSlot(info);
        SetColor(isSelected ? Theme.chalk : null);
        SetCallback(onClick);
    }
}

/// <summary>The name and story of a trophy, and how to win it.</summary>
internal sealed class TrophyDetailsComponent : WindowComponent
{
    private readonly TrophyPicture picture = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly TextComponent descriptionText = new() { role = TextRole.Story, textAlign = TextAlign.Center };
    private readonly TrophyOriginComponent origin = new();
    private readonly ButtonComponent link = new();
    private readonly TextComponent season = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly TextComponent hint = new() { role = TextRole.Small, textAlign = TextAlign.Center };

    public TrophyDetailsComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        Add(picture.Grow().MinHeight(Theme.cardPicture));
        Add(caption);
        Add(descriptionText);
        Add(origin);
        Add(link.Align(Align.Center));
        Add(season);
        Add(hint);
    }

    /// <param name="canBeShown">Whether the trophy can be put into the showcase now.</param>
    public void SetInfo(ProfileThings things, ThingInfo info, bool canBeShown)
    {
        var thing = things.Find(info);
        picture.SetInfo(info, thing != null, things.GetPlace(info));
        caption.SetText(info.title);
        descriptionText.SetText(thing != null ? info.description : info.wayToWin);
        origin.SetVisible(thing != null);
        origin.SetInfo(info);
        link.active = thing != null && WebLink.CanFollow(info.url);
        link.SetText(info.button.IsNone() ? "News|More" : info.button);
        link.SetCallback(() => WebLink.Follow(info.url));
        var best = things.FindSeason(info);
        season.SetVisible(best != null && SocialUtils.player.knowsRating);
        season.SetText(best?.p > 0 ? "Trophies|SeasonPlace" : "Trophies|Season", best?.r ?? 0, best?.p ?? 0,
            LeagueInfo.Get(best?.li ?? 0)?.title);
        hint.role = canBeShown ? TextRole.Strong : TextRole.Small;
        hint.SetText(() => Localization.Get(canBeShown ? "Trophies|Place" : thing != null ? "Trophies|Since" : "Trophies|Missing",
            TimeManager.DateToText(thing?.ms ?? 0)));
    }
}
