using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Buttons that choose the players whose view of the match is shown.</summary>
internal sealed class PerspectivesComponent : WindowComponent
{
    private readonly Battle battle;
    private readonly BattleRoyalFrame frame;
    private readonly PlayerButton[] faces;

    /// <summary>
    /// The players who were shown until all of them were defeated. They are shown again if the replay jumps back to before their defeat.
    /// </summary>
    private Player[]? beaten;

    public PerspectivesComponent(Battle battle, BattleRoyalFrame frame)
    {
        (this.battle, this.frame) = (battle, frame);
        (layout, box.align) = (LineLayout.Row(4), Align.Center);
        faces = Array.ConvertAll(battle.players.players, player => AddPart(new PlayerButton(player, FindPadButton(player))));
        foreach (var face in faces) face.SetCallback(() => Toggle(face.player));
        if (isOneAtATime) Show([frame.chosen!]);
    }

    private bool isOneAtATime => battle.battleRoyal != null;

    /// <returns>False if no player has this index, or if the player is defeated.</returns>
    public bool Press(int index) => index < faces.Length && faces[index].OnClick();

    /// <summary>Shows the next or the previous side, or all players together.</summary>
    /// <param name="direction">1 for forwards, -1 for backwards.</param>
    public void Step(int direction)
    {
        var all = battle.players;
        var sides = all.players.Select(FindSide).Where((side, index) => side[0].index == index && !IsOut(side)).ToList();
        if (!isOneAtATime) sides.Insert(0, []);
        if (sides.Count == 0) return; // after a draw no players are left
        var showsAll = !isOneAtATime && all.localPlayers.Length == all.players.Length;
        var now = showsAll ? 0 : sides.FindIndex(side => Array.Exists(side, all.localPlayers.Contains));
        Show(sides[(now + direction + sides.Count) % sides.Count]);
    }

    /// <summary>
    /// Shows other players if all shown ones are defeated, because in matches with fog, defeated players see nothing. Must be called in each frame,
    /// even while the buttons are hidden.
    /// </summary>
    public void Follow()
    {
        foreach (var face in faces) face.SetEnabledState(!face.player.values.dead);
        var shown = battle.players.localPlayers;
        if (beaten != null && !IsOut(beaten)) Show(beaten);
        else if (IsOut(shown) && FindNext() is { } next)
        {
            Show(FindSide(next));
            beaten = shown;
        }
    }

    /// <summary>
    /// The player to show instead of defeated players; null while there is none. In a battle royale, <see cref="BattleRoyalFrame"/> chooses this
    /// player.
    /// </summary>
    private Player? FindNext()
    {
        if (!isOneAtATime) return Array.Find(battle.players.players, player => !player.values.dead);
        return frame.chosen is { values.dead: false } near ? near : null;
    }

    /// <summary>
    /// The gamepad button to show on a player's portrait. The shoulder buttons step through the players, so only the first and the last portrait have
    /// one.
    /// </summary>
    private PadButton FindPadButton(Player player)
    {
        if (player.index == 0) return PadButton.LeftShoulder;
        return player.index == battle.players.players.Length - 1 ? PadButton.RightShoulder : PadButton.None;
    }

    private void Toggle(Player player)
    {
        if (isOneAtATime)
        {
            Show([player]);
            return;
        }
        var all = battle.players;
        var side = FindSide(player);
        var shown = all.localPlayers.Length == all.players.Length ? [] : all.localPlayers;
        Show([.. shown.Contains(player) ? shown.Except(side) : shown.Union(side)]);
    }

    private void Show(Player[] side)
    {
        beaten = null;
        battle.players.SetSpectatorView(side);
    }

    private static bool IsOut(Player[] side) => Array.TrueForAll(side, static player => player.values.dead);

    /// <summary>A player and all their allies.</summary>
    private Player[] FindSide(Player player)
        => Array.FindAll(battle.players.players, other => other == player || battle.players.InAlliance(other, player));

    private sealed class PlayerButton : KeyPromptButton
    {
        /// <summary>Wide enough for the names of heroes, which are shown for players without a name.</summary>
        private const float Width = 124;

        public readonly Player player;

        public PlayerButton(Player player, PadButton button) : base(new KeyPrompt(Key.Digit1 + player.index, button))
        {
            this.player = player;
            kind = ButtonKind.Bare;
            padding = (0, 3, 0, 6);
            this.Width(Width);
            Show(player.GetPortrait(), player.GetName);
        }

        public override string description => $"viewer {player.index}{(isShown ? " on" : "")}";

        private bool isShown => player.battle.players.localPlayers.Contains(player);

        protected override void Draw(Painter painter)
        {
            icon.color = isShown ? Color.white : Theme.outline.WithAlpha(0.5f);
            painter.Push(Transform2D.From(icon.position, Vector2.one, 0));
            PortraitComponent.DrawDisc(painter, icon.size, isShown ? player.info.GetPalette()!.uiColor : Theme.hollow);
            painter.Pop();
            base.Draw(painter);
        }
    }
}
