using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.UI;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.HistoryListTO;

namespace VL2.Matches;

/// <summary>Says how a match has ended and tells its story. It ends as a function with a <see cref="Result"/>.</summary>
public sealed partial class CompletedMatchScreen : Container
{
    private LocalStatus outcome;
    private HistoryItem match = null!;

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
    }

    public void OnParametersPass(LocalStatus outcome, HistoryItem match) => (this.outcome, this.match) = (outcome, match);

    /// <summary>It comes slowly: as long as it does, a press may still be meant for the battle and doesn't count.</summary>
    protected override float showTime => 0.7f;

    public override WindowObject? GetNavigationDefault() => Get<ButtonComponent>(Tag.Tag4);

    public override void OnInit()
    {
        base.OnInit();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == match.mapId)!;
        Get<TextComponent>(Tag.Tag2)!.SetText(FindText(), Localization.Get(map.GetTitle()));
        Get<ButtonComponent>(Tag.Tag3)!.AddCallback(() => Choose(Result.Continue));
        Get<ButtonComponent>(Tag.Tag4)!.SetCallback(() => Choose(Result.Rematch));
        Get<ButtonComponent>(Tag.Tag5)!.SetCallback(() => Choose(Result.Replay));
    }

    private string FindText() => (outcome, isDecided) switch
    {
        (LocalStatus.Defeat, false) => "Match|OutText",
        (LocalStatus.Draw, true) => "Match|SharedText",
        _ => $"Match|{outcome}Text",
    };

    /// <summary>The battlefield lies in the shade.</summary>
    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, size.x, size.y), Theme.shade);

    private void Choose(Result result)
    {
        if (state == WindowState.Shown) End((int)result);
    }
}
