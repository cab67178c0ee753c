using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events;
using VL2.UI;

namespace VL2.Matches;

/// <summary>What is different in the battle of an event, what it brings, and the way into it.</summary>
internal sealed class EventBattleComponent : EventComponent
{
    private const float PosterWidth = 300, PosterHeight = 150, WordsWidth = 360;

    private readonly PosterComponent poster = new();
    private readonly TextComponent title = new() { role = TextRole.Title, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Heading, maxLines = 3, bestFit = true };
    private readonly TextComponent gain = new();
    private readonly ButtonComponent play = new() { kind = ButtonKind.Next };

    public EventBattleComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        var panel = Add(new PanelComponent { layout = new GridLayout(WordsWidth, Theme.gap, mostColumns: 2) }.Grow());
        panel.Add(poster.MinWidth(PosterWidth).MinHeight(PosterHeight).Align(Stage.Windows.Align.Stretch));
        var words = panel.Add(new Group { layout = new LineLayout(true, Theme.smallGap) }.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(text);
        words.Add(gain);
        Add(play.Align(Stage.Windows.Align.Center));
        play.SetIcon("icon/sword");
        play.SetText("Match|Play");
    }

    public override void SetInfo(CurrentEvent current)
    {
        if (EventBattle.Find(current.number) is not { } battle) return;
        poster.SetInfo(battle.poster, Look.Normal);
        title.SetText(battle.title);
        text.SetText(battle.text);
        if (battle.points > 0) gain.SetText("Event|BattleBrings", battle.points);
        else gain.SetText("Event|BattleCounts");
        play.SetCallback(() => EventBattle.Begin(HomeScreen.current!.pictures, current.number));
    }
}
