using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The panel for a defeated player in a battle royale: their rank, the player whom they watch, and buttons to watch another player or to leave.
/// </summary>
internal sealed class WatchAfterDefeatComponent : WoodenPanelComponent
{
    private const float WordsWidth = 250, StepWidth = 104, ReadingTime = 4;

    private readonly GameplayComponent gameplay;
    private readonly TextComponent place = new() { role = TextRole.Button, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent watched = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly KeyPromptButton leave, before, next;
    private Player? shownPlayer;
    private int line;

    public WatchAfterDefeatComponent(GameplayComponent gameplay)
    {
        (this.gameplay, active) = (gameplay, false);
        layout = LineLayout.Row(Theme.smallGap);
        leave = AddPart(new KeyPromptButton("icon/chart", "LookOn|Leave", () => left?.Invoke(), Key.Enter, PadButton.Back).Width(StepWidth));
        before = AddPart(new KeyPromptButton("icon/left", "LookOn|Before", () => gameplay.perception.frame.Step(-1), Key.Left, PadButton.LeftShoulder)
            .Width(StepWidth));
        var texts = AddPart(new Group { layout = LineLayout.Column(2) }.Width(WordsWidth).Align(Align.Center));
        texts.Add(place);
        texts.Add(watched);
        next = AddPart(new KeyPromptButton("icon/arrow", "LookOn|Next", () => gameplay.perception.frame.Step(1), Key.Right, PadButton.RightShoulder)
            .Width(StepWidth));
    }

    /// <summary>Raised when the player wants to see the result instead of watching.</summary>
    public event Action? left;

    /// <summary>Shows the panel with the rank of the player who has just been defeated.</summary>
    public void Show()
    {
        var players = gameplay.battle.players;
        place.SetText("LookOn|Place", 1 + players.alivePlayers.Count(), players.players.Length);
        active = true;
        motion.Appear();
    }

    public override bool OnKey(Key key, bool repeated) => active && FindButton(key) is { } button && (repeated || button.OnClick());

    public bool OnPadButton(PadButton pressed) => active && FindButton(pressed)?.OnClick() == true;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (active && gameplay.perception.frame.chosen is { } player && player != shownPlayer && player != gameplay.actor) ShowWatched(player);
    }

    /// <summary>Shows who is being watched: permanently on the panel, and as a hint when the view changes.</summary>
    private void ShowWatched(Player player)
    {
        shownPlayer = player;
        watched.SetText(() => Localization.Get("LookOn|Watched", player.GetName()));
        line = gameplay.hud!.hints.RemoveText(line);
        line = gameplay.hud.hints.AddText("LookOn|Watched", ReadingTime, about: player, values: [player.GetName()]);
    }

    private KeyPromptButton? FindButton(Key key) => key switch { Key.Enter => leave, Key.Left => before, Key.Right => next, _ => null };

    private KeyPromptButton? FindButton(PadButton button) => button switch
    {
        PadButton.Back => leave,
        PadButton.LeftShoulder => before,
        PadButton.RightShoulder => next,
        _ => null,
    };
}
