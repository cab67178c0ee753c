using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map;
using VL2.Gameplay.Summary;

namespace VL2.Matches;

/// <summary>
/// The headline of the end window. If there is no room for a <see cref="PodiumComponent"/>, the players' portraits are on both sides of the text. A
/// press on a portrait shows details.
/// </summary>
internal sealed class ResultHeadlineComponent : WindowComponent
{
    private const float MaxSize = 120;

    private readonly OutcomeComponent outcome;
    private readonly PlayerPortraitButton[] faces;

    public ResultHeadlineComponent(PlayedMatch match, OutcomeComponent outcome, Action<PlayedMatch.Player> onPressed)
    {
        this.outcome = outcome;
        layout = LineLayout.Row(Theme.gap);
        faces = [.. match.players.Select((player, index) => new PlayerPortraitButton(match, player, HasPlaces(match) ? index + 1 : 0))];
        foreach (var playerPortraitButton in faces) playerPortraitButton.SetCallback(() => onPressed(playerPortraitButton.player));
        AddSide(faces[..perSide], Align.End);
        Add(outcome.Align(Align.Center));
        AddSide(faces[perSide..], Align.Start);
    }

    /// <summary>Whether the portraits show places. For two players and for teams, the crown is enough.</summary>
    private static bool HasPlaces(PlayedMatch match) => match.players.Length > 2 && match.players[0].win && match.mode != Mode.COOP;

    private int perSide => (faces.Length + 1) / 2;

    /// <param name="space">The space for the headline and the portraits. If its height is 0, the portraits are hidden.</param>
    public void Fit(Vector2 space)
    {
        var width = (space.x - outcome.Measure(space).x) / (2 * perSide) - Theme.gap;
        var size = MathF.Min(MaxSize, MathF.Min(width, space.y));
        foreach (var playerPortraitButton in faces)
        {
            playerPortraitButton.active = size > 0;
            playerPortraitButton.Size(size, size);
        }
    }

    private void AddSide(PlayerPortraitButton[] faces, Align spread)
    {
        var side = Add(new Group { layout = LineLayout.Row(Theme.gap, spread) }.Grow());
        foreach (var playerPortraitButton in faces) side.Add(playerPortraitButton);
    }

    private sealed class PlayerPortraitButton : ButtonComponent
    {
        public readonly PlayedMatch.Player player;

        /// <param name="place">The rank to show on the portrait; 0 for none.</param>
        public PlayerPortraitButton(PlayedMatch match, PlayedMatch.Player player, int place)
        {
            this.player = player;
            kind = ButtonKind.Bare;
            layout = StackLayout.instance;
            padding = default;
            box.minimum = default;
            Add(new SidePortrait()).SetSide(match, player, match.IsAlly(player));
            if (place == 0) return;
            Add(new TextComponent { role = TextRole.Button, maxLines = 1, bestFit = true }.Align(Align.End, Align.End))
                .SetValue(place);
        }

        public override string description => $"fighter \"{player.GetName()}\"";
    }
}
