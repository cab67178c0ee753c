using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Scripts;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches.Replays;

/// <summary>The matches that were played on this machine, to watch one of them again.</summary>
public sealed partial class ReplaysScreen : Container
{
    private Pictures pictures = null!;
    private Task<PlayedMatch[]>? loadingList;
    private Task<MatchScript?>? loadingMatch;

    public void OnParametersPass(Pictures pictures, Task<PlayedMatch[]> matches)
        => (this.pictures, loadingList) = (pictures, matches);

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>(Tag.Tag1)!.active = false;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Take(ref loadingList) is { } matches) Fill(matches);
        if (loadingMatch is not { IsCompleted: true }) return;
        if (Take(ref loadingMatch) is { } script)
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, script));
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Replay|Broken"));
    }

    /// <summary>What files have told, once they have.</summary>
    private static T? Take<T>(ref Task<T>? loading) where T : class?
    {
        if (loading is not { IsCompleted: true } done) return null;
        loading = null;
        return done.GetAwaiter().GetResult();
    }

    private void Fill(PlayedMatch[] matches)
    {
        Get<TextComponent>(Tag.Tag1)!.active = matches.Length == 0;
        Get<ListViewComponent>()!.SetItems<ReplaysItemComponent>(matches.Length, (item, row) =>
        {
            item.SetMatch(pictures, matches[row]);
            item.SetCallback(() => loadingMatch ??= ReplaysManager.instance.LoadReplay(matches[row]));
        });
    }
}
