using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.UI;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>Says how a match has ended and tells its story. Whoever shows it hears a <see cref="Result"/>.</summary>
public sealed partial class CompletedMatchScreen : Container
{
    private LocalStatus outcome;
    private PlayedMatch match = null!;
    private Victory? victory;
    private MapHeader? nextMap;

    /// <summary>Otherwise nobody has won, or others still fight after the player's defeat.</summary>
    private bool isDecided => match.players[0].win;

    /// <summary>What the player wants next.</summary>
    public enum Result : byte
    {
        /// <summary>Something else.</summary>
        Continue,
        Rematch,

        /// <summary>To see the match again.</summary>
        Replay,
        NextMap,
    }

    /// <param name="victory">That of the person here, if they have won.</param>
    public void OnParametersPass(LocalStatus outcome, PlayedMatch match, Victory? victory = null)
    {
        (this.outcome, this.match, this.victory) = (outcome, match, victory);
        nextMap = victory == null ? null : MapOrder.FindNext(victory.strength);
    }

    /// <summary>It comes slowly: as long as it does, a press may still be meant for the battle and doesn't count.</summary>
    protected override float showTime => 0.7f;

    public override WindowObject? GetNavigationDefault() => Get<ButtonComponent>(nextMap == null ? Tag.Tag4 : Tag.Tag6);

    public override void OnInit()
    {
        base.OnInit();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == match.mapId)!;
        var (text, title) = (Get<TextComponent>(Tag.Tag2)!, Localization.Get(map.GetTitle()));
        if (victory is { isFirst: true })
            text.SetText("Match|NewMark", title, Localization.Get($"Complexity|{victory.strength}"));
        else text.SetText(FindText(), title);
        Get<ButtonComponent>(Tag.Tag3)!.AddCallback(() => Choose(Result.Continue));
        Get<ButtonComponent>(Tag.Tag4)!.SetCallback(() => Choose(Result.Rematch));
        Get<ButtonComponent>(Tag.Tag5)!.SetCallback(() => Choose(Result.Replay));
        if (nextMap == null) return;
        var next = Get<ButtonComponent>(Tag.Tag6)!;
        next.SetText("Match|Next", Localization.Get(nextMap.GetTitle()));
        next.SetCallback(() => Choose(Result.NextMap));
    }

    private string FindText() => (outcome, isDecided) switch
    {
        (LocalStatus.Defeat, false) => "Match|OutText",
        (LocalStatus.Draw, true) => "Match|SharedText",
        (LocalStatus.Victory, _) when victory is { isFastest: true } => "Match|BestTime",
        _ => $"Match|{outcome}Text",
    };

    /// <summary>The battlefield lies in the shade.</summary>
    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);

    private void Choose(Result result)
    {
        if (state == WindowState.Shown) End((int)result);
    }
}
