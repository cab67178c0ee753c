using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Films;

namespace VL2.Campaign;

/// <summary>The button for a campaign film. While the film is locked, the name of its land is shown instead of its title.</summary>
internal sealed class VideoItemComponent : ButtonComponent
{
    private const float Height = 84, LockSize = 40;

    private readonly StillComponent still = new();
    private readonly TextComponent title = new() { role = TextRole.Small, maxLines = 2, bestFit = true, textAlign = TextAlign.Center };
    private readonly ImageComponent closed = new() { picture = "icon/lock" };

    public VideoItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, LineLayout.Column(2), (10, 10, 10, 16));
        var view = Add(new Group { layout = StackLayout.instance }.MinHeight(Height).Grow().Align(Align.Stretch));
        view.Add(still);
        view.Add(closed.Size(LockSize, LockSize).Align(Align.Center, Align.Center));
        Add(title.Align(Align.Stretch));
    }

    public override string description => $"button \"{title.text}\"{(interactable ? "" : " disabled")}";

    public void SetInfo(Pictures pictures, CampaignMapInfo land, MovieInfo movie)
    {
        var isOpen = CampaignFilms.IsOpen(land, movie);
        SetEnabledState(isOpen);
        closed.active = !isOpen;
        title.SetText(isOpen ? movie.title : land.title);
        if (isOpen) still.SetShot(pictures, ((Film)movie.movie!).shots[0]);
    }
}
