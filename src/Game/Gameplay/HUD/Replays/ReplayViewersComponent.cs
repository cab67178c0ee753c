using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Whose side of a match is shown, with the fog and the secrets that they had. As long as that is everybody's, a press chooses one alone;
/// then each press adds a player or takes one away, with the whole team where there are teams.
/// </summary>
internal sealed class ReplayViewersComponent : WindowComponent
{
    private const float FaceSize = 48;

    private readonly Battle battle;

    public ReplayViewersComponent(Battle battle)
    {
        this.battle = battle;
        (layout, box.align) = (new LineLayout(false, 4), Stage.Windows.Align.Center);
        foreach (var player in battle.players.players) AddPart(new FaceComponent(player)).SetCallback(() => Toggle(player));
    }

    private void Toggle(Player player)
    {
        var all = battle.players;
        var side = all.players.Where(other => other == player || all.InAlliance(other, player));
        var shown = all.localPlayers.Length == all.players.Length ? [] : all.localPlayers;
        all.SetSpectatorView([.. shown.Contains(player) ? shown.Except(side) : shown.Union(side)]);
    }

    private sealed class FaceComponent : ButtonComponent
    {
        private readonly Player player;

        public FaceComponent(Player player)
        {
            (this.player, kind, padding, skipsNavigation) = (player, ButtonKind.Bare, 0, true);
            box.minimum = new(FaceSize, FaceSize);
            if (player.heroInfo != null) SetIcon(player.heroInfo.GetIconResource(IconSize.Normal));
            icon.Size(FaceSize, FaceSize);
        }

        public override string description => $"viewer {player.index}{(isShown ? " on" : "")}";

        private bool isShown => player.battle.players.localPlayers.Contains(player);

        protected override void Draw(Painter painter)
        {
            icon.color = isShown ? Color.white : Theme.outline.WithAlpha(0.5f);
            PortraitComponent.DrawDisc(painter, size, isShown ? player.info.GetPalette()!.uiColor : Theme.hollow);
            base.Draw(painter);
        }
    }
}
