using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Rewards;

/// <summary>A window that presents new looks or trophies one after the other.</summary>
public abstract class PresentationScreen<T> : Container
{
    private const float SheetWidth = 560, MinColumnWidth = 300;

    private readonly Queue<T> queue = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center },
        descriptionText = new() { role = TextRole.Story, textAlign = TextAlign.Center };

    public void OnParametersPass(params T[] news)
    {
        foreach (var thing in news) queue.Enqueue(thing);
    }

    /// <summary>The things that follow the current one.</summary>
    protected IReadOnlyCollection<T> waiting => queue;

    /// <summary>Whether the player must choose an action, so that a press outside the panel doesn't continue.</summary>
    protected virtual bool hasChoice => false;

    public override void OnInit()
    {
        base.OnInit();
        Continue();
    }

    /// <summary>
    /// A press outside the panel shows the next thing, or closes the window after the last one. If the player must choose an action, nothing happens.
    /// </summary>
    protected override void OnBackgroundClicked()
    {
        if (!hasChoice) Continue();
    }

    protected void Continue()
    {
        if (queue.TryDequeue(out var next))
        {
            Show(next);
            Sound.Play("reveal/thing");
        }
        else Hide();
    }

    protected abstract void Show(T thing);

    protected void SetTexts(LocalizationKey caption, LocalizationKey story)
    {
        this.caption.SetText(caption);
        this.descriptionText.SetText(story);
    }

    /// <param name="picture">A component that shows the thing.</param>
    /// <param name="more">Components below the text.</param>
    protected void BuildLayout(UiBuilder ui, string title, WindowObject picture, WindowObject[] more, params WindowObject[] buttons)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightRaysComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var heading = ui.Text(title, TextRole.Title);
        heading.textAlign = TextAlign.Center;
        var panel = ui.Panel([caption, descriptionText, .. more]).MaxWidth(SheetWidth);
        var moment = WindowSystem.isScreenLow ? ui.Columns(MinColumnWidth, picture, panel.Align(Align.Stretch, Align.Center))
            : ui.Column(picture.Grow(), panel.Align(Align.Center));
        ui.Root(ui.Column(heading, moment.Grow(), ui.Centered(buttons)).Margin(Theme.screenMargin));
    }
}
