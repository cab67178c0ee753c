using KX;
using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The panels of the players on a shared screen, each in its own corner. If one panel doesn't fit, all shrink, so that nobody is at a disadvantage.
/// </summary>
internal sealed class PlayerCornersComponent : WindowComponent
{
    /// <summary>The number of panels at the lower edge. The others are at the upper edge.</summary>
    private const int BelowCount = 2;

    private const float HintWidth = 190;

    /// <summary>
    /// A distance outside of any map. If the map defines a player's corner, the player is sorted as if their home were this far out in that corner.
    /// </summary>
    private const float Far = 100_000;

    private readonly PlayerInput[] corners;

    /// <summary>Whether a single upper panel is on the right. Two upper panels are left and right.</summary>
    private readonly bool isThirdRight;
    private readonly HeroSkillsComponent[] boards;
    private readonly GamepadPromptsComponent[] prompts;
    private readonly MatchStatusPanel match;
    private readonly PlayersBarComponent players;

    public PlayerCornersComponent(HUDScreen hud, PlayersBarComponent players)
    {
        this.players = players;
        corners = Assign(hud.playerInputs);
        isThirdRight = corners.Length == BelowCount + 1 && FindHome(corners[BelowCount].player).x > 0;
        match = Add(new MatchStatusPanel(hud));
        match.padding = (12, 8, 12, WoodenPanelComponent.Hidden + 2);
        boards = [.. corners.Select((playerInput, i)
            => Add(new HeroSkillsComponent(hud, playerInput, isAlone: false, i < BelowCount ? Align.End : Align.Start)))];
        prompts = [.. corners.Select(playerInput => (playerInput, corner: FindCorner(playerInput)))
            .Select(seat => Add(new GamepadPromptsComponent(seat.playerInput, seat.corner.side, seat.corner.edge)))];
        for (var i = 0; i < boards.Length; i++)
            boards[i].padding = i < BelowCount ? match.padding : (12, WoodenPanelComponent.Hidden + 18, 12, 10);
    }

    public override bool takesPointer => false;

    protected override void ArrangeParts()
    {
        var middle = match.active ? match.Measure(size) : Vector2.zero;
        var most = WindowSystem.usualScale;
        match.scale = Vector2.one * most;
        match.Arrange(new((size.x - middle.x * most) / 2, size.y - (middle.y - WoodenPanelComponent.Hidden) * most, middle.x, middle.y));
        var rooms = boards.Select((_, i) => (size.x - most * (i < BelowCount ? middle.x : players.size.x)) / 2 - 2 * Theme.smallGap).ToArray();
        var wanted = Array.ConvertAll(boards, panel => panel.Measure(Vector2.one * float.PositiveInfinity));
        var fitting = MathF.Min(most, rooms.Zip(wanted, (space, size) => space / size.x).Min());
        for (var i = 0; i < boards.Length; i++) PlacePanel(i, rooms[i], wanted[i], fitting);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        match.ShowParts();
    }

    /// <summary>The edges of the screen at which the player's panel is.</summary>
    public (Align side, Align edge) FindCorner(PlayerInput playerInput)
    {
        var index = Array.IndexOf(corners, playerInput);
        return (IsLeft(index) ? Align.Start : Align.End, index < BelowCount ? Align.End : Align.Start);
    }

    /// <summary>The y coordinate at which the upper panel at this x coordinate ends; 0 if there is no panel.</summary>
    public float FindUpperEdge(float x)
    {
        foreach (var panel in boards.AsSpan(BelowCount))
        {
            var bounds = panel.placeOnStage;
            if (panel.active && x > bounds.xMin && x < bounds.xMax) return bounds.yMax;
        }
        return 0;
    }

    private bool IsLeft(int index) => index % 2 == 0 && !(isThirdRight && index == BelowCount);

    /// <summary>Sorts the players by corner: first lower left and lower right, then the upper ones from left to right.</summary>
    private static PlayerInput[] Assign(IReadOnlyList<PlayerInput> playerInputs)
    {
        var fromBelow = playerInputs.OrderBy(playerInput => FindHome(playerInput.player).y).ToArray();
        return [.. fromBelow.Take(BelowCount).OrderBy(playerInput => FindHome(playerInput.player).x),
            .. fromBelow.Skip(BelowCount).OrderBy(playerInput => FindHome(playerInput.player).x)];
    }

    private static Vector2 FindHome(Player player) => Array.Find(player.battle.mapHeader.players!, seat => seat.player == player.info).uiCorner switch
    {
        UICorner.LeftTop => new(-Far, Far),
        UICorner.LeftBottom => new(-Far, -Far),
        UICorner.RightTop => new(Far, Far),
        UICorner.RightBottom => new(Far, -Far),
        _ => player.battle.gameplay.points.Find(point => point.owner == player)?.position ?? Vector2.zero,
    };

    private void PlacePanel(int index, float space, Vector2 wanted, float fitting)
    {
        var panel = boards[index];
        var (width, hidden) = (wanted.x * fitting, WoodenPanelComponent.Hidden * fitting);
        panel.scale = new(fitting, fitting);
        var isLeft = IsLeft(index);
        var y = index < BelowCount ? size.y - wanted.y * fitting + hidden : -hidden;
        panel.Arrange(new(isLeft ? Theme.smallGap : size.x - width - Theme.smallGap, y, wanted.x, wanted.y));
        var free = float.Clamp(space - width, 0, HintWidth); // next to the panel, so that it is clear whose hints they are
        prompts[index].Arrange(new(isLeft ? width + 2 * Theme.smallGap : size.x - width - 2 * Theme.smallGap - free,
            index < BelowCount ? size.y - BottomBarComponent.Height : 0, free, BottomBarComponent.Height));
    }
}
