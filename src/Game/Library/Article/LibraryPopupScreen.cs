using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Prompts;
using static VL2.Library.LibraryCategoryInfo;

namespace VL2.Library;

/// <summary>An article, with buttons to turn to the previous and next one. Some articles have a small reward at the end.</summary>
public sealed class LibraryPopupScreen : Container
{
    private readonly TextComponent header = new() { role = TextRole.Heading }, text = new() { role = TextRole.Story };
    private readonly LibraryRunMapButtonComponent tryIt = new();
    private readonly ButtonComponent prevButton = new(), nextButton = new(), collectButton = new() { kind = ButtonKind.Next };
    private readonly ShareButtonComponent share = new();

    /// <summary>The game's pictures; null before the main menu exists, as in the very first match.</summary>
    private Pictures? pictures;
    private SubCategory group = null!;
    private int index;
    private BookComponent book = null!;

    internal override ButtonPrompt[] ownPrompts => [new("Prompt|Page", PadButton.LeftShoulder, PadButton.RightShoulder)];

    /// <summary>Whether a match is being played or watched.</summary>
    private static bool isInMatch => WindowSystem.Windows.Any(window => window is MatchScreen);

    private ArticleInfo article => group.items[index];

    /// <summary>Opens an article in the current window if that already shows an article, or else in a new window.</summary>
    public static void Open(Pictures? pictures, SubCategory group, int index)
    {
        if (WindowSystem.Current is LibraryPopupScreen open) open.UpdateInfo(group, index);
        else WindowSystem.Show<LibraryPopupScreen>(screen => screen.OnParametersPass(pictures, group, index));
    }

    public void OnParametersPass(Pictures? pictures, SubCategory group, int index)
        => (this.pictures, this.group, this.index) = (pictures, group, index);

    public override WindowObject? GetNavigationDefault() => nextButton.interactable ? nextButton : prevButton;

    public override void OnInit()
    {
        base.OnInit();
        prevButton.SetCallback(() => Turn(-1));
        nextButton.SetCallback(() => Turn(1));
        collectButton.SetCallback(() => PlacementsManager.Take(article.placement, collectButton));
        UpdateInfo(group, index);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        UpdateInfo(group, index);
    }

    public override bool OnPadButton(PadButton button)
    {
        if (button is not (PadButton.LeftShoulder or PadButton.RightShoulder)) return false;
        (button == PadButton.LeftShoulder ? prevButton : nextButton).OnClick();
        return true;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        prevButton.SetIcon("icon/left");
        nextButton.SetIcon("icon/arrow");
        book = ui.Root(new BookComponent(ui.Column(header, text),
            ui.Row(new BackButtonComponent(), share, ui.Spacer(), tryIt, collectButton, ui.Spacer(), prevButton, nextButton)));
        ui.Module(new BackgroundCloseable());
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        collectButton.SetShown(book.isAtEnd && !isInMatch && PlacementsManager.Find(article.placement) != null);
    }

    private void UpdateInfo(SubCategory group, int index)
    {
        (this.group, this.index) = (group, index);
        header.SetText(article.title);
        share.SetThing(ChatCommand.Library, article.clientId);
        text.SetText(() => article.Write());
        book.Turn(OpenPicture());
        prevButton.SetEnabledState(FindNeighbour(-1) != null);
        nextButton.SetEnabledState(FindNeighbour(1) != null);
        tryIt.active = article.tryOn != null && pictures != null && !isInMatch;
        if (tryIt.active) tryIt.SetInfo(pictures!, article.tryOn!);
        ShowReward();
        LibraryArticles.SetRead(article);
    }

    /// <summary>Creates what is shown beside the text: the article's own content or a static picture.</summary>
    private WindowComponent OpenPicture()
    {
        if (article.content != null && pictures != null && !isInMatch) return article.content.Open(pictures, article);
        return new ArticlePicture { picture = article.GetIconResource(IconSize.Large) };
    }

    private void ShowReward()
    {
        collectButton.SetVisible(false);
        if (PlacementsManager.Find(article.placement) is not { } reward) return;
        collectButton.SetIcon(reward.GetIcon());
        collectButton.SetText(() => Localization.Get("Library|Collect", reward.GetCaption()));
    }

    private void Turn(int way)
    {
        if (FindNeighbour(way) is not { } next) return;
        UpdateInfo(group, next);
        book.motion.Appear();
    }

    /// <summary>The index of the previous or next listed article in the group; null if there is none.</summary>
    private int? FindNeighbour(int way)
    {
        for (var next = index + way; next >= 0 && next < group.items.Length; next += way)
            if (LibraryArticles.IsOpen(group.items[next])) return next;
        return null;
    }
}
