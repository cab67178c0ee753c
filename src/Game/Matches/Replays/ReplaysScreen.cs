using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Story;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches.Replays;

/// <summary>Past matches, to watch one of them again. Others are found by their numbers.</summary>
public sealed partial class ReplaysScreen : Container
{
    private Pictures pictures = null!;
    private List<Task<PlayedMatch[]>> loading = [];
    private PlayedMatch[] matches = [];
    private Task<MatchScript?>? loadingMatch;
    private InputFieldComponent field = null!;
    private ButtonComponent search = null!;

    /// <param name="sources">Each adds its matches as soon as it knows them. That of a server can be cancelled.</param>
    public void OnParametersPass(Pictures pictures, params Task<PlayedMatch[]>[] sources) => (this.pictures, loading) = (pictures, [.. sources]);

    public override WindowObject? GetNavigationDefault() => Get<ReplaysItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>(Tag.Tag1)!.active = false;
        (field, search) = (Get<InputFieldComponent>()!, Get<ButtonComponent>(Tag.Tag2)!);
        field.Changed += text =>
        {
            if (DeepLinkManager.ParseMatchId(text) is var number && number != text) field.text = number;
        };
        field.Submitted += Search;
        search.SetCallback(Search);
        missing.active = false;
        Get<ButtonComponent>(Tag.Tag3)!.SetCallback(AskServerAgain);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        foreach (var source in loading.FindAll(source => source.IsCompleted)) Add(source);
        if (loadingMatch is not { IsCompleted: true } loaded) return;
        loadingMatch = null;
        if (loaded.GetAwaiter().GetResult() is { } script)
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, script));
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Replay|Broken"));
    }

    private void Add(Task<PlayedMatch[]> source)
    {
        loading.Remove(source);
        if (source.IsCanceled) missing.active = true;
        else matches = [.. matches.Concat(source.GetAwaiter().GetResult()).OrderByDescending(match => match.startBattleTime)];
        Get<TextComponent>(Tag.Tag1)!.active = loading.Count == 0 && matches.Length == 0 && !missing.active;
        Get<ListViewComponent>()!.SetItems<ReplaysItemComponent>(matches.Length, (item, row) =>
        {
            item.SetMatch(pictures, matches[row]);
            item.SetCallback(() => Watch(matches[row]));
        });
    }

    private void AskServerAgain()
    {
        missing.active = false;
        loading.Add(ServerReplayStorage.LoadHeaders());
    }

    private void Search()
    {
        if (!search.interactable || !long.TryParse(field.text, out var matchId)) return;
        search.SetDisabled();
        ServerReplayStorage.Find(matchId, match =>
        {
            if (!isOnScreen) return;
            search.SetEnabled();
            if (match == null) Tell("Errors|NOT_FOUND");
            else if (!ReplaysManager.IsValid(match)) Tell("Replay|OtherRules");
            else Watch(match);
        });
    }

    private void Watch(PlayedMatch match) => loadingMatch ??= ReplaysManager.instance.LoadReplay(match);

    private static void Tell(LocalizationKey text) => WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass(text));
}
